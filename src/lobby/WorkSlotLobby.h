// Whether a stage has just been cleared, for each map of the lobby.
#pragma once

#include "core/WorkBase.h"

namespace Kd521 {

// So far for the current map alone.
class WorkSlotLobby : public PjSystem::WorkBase {
public:
    bool isClearStage() const { return isClearStage_; }
    void set_isClearStage(bool isClear) { isClearStage_ = isClear; }

    void Init() override { isClearStage_ = false; }

private:
    bool isClearStage_ = false;
};

}  // namespace Kd521
