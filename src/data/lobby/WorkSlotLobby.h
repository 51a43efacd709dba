// Whether a stage has just been cleared, for each map of the lobby. The map shows it, and lowers the mark.
#pragma once

#include "core/Dictionary.h"
#include "core/WorkBase.h"
#include "data/Work.h"
#include "data/lobby/WorkSceneLobby.h"

namespace Kd521 {

class WorkSlotLobby : public WorkBase {
public:
    bool IsClearStage(const std::string& lobbyMapID) const {
        const auto found = isClearStageDic_.find(lobbyMapID);
        return found != isClearStageDic_.end() && found->second;
    }
    void SetIsClearStage(const std::string& lobbyMapID, bool isClear) {
        isClearStageDic_.insert_or_assign(lobbyMapID, isClear);
    }
    // The same for the map on which the player is.
    bool isClearStage() const { return IsClearStage(Work::lobby()->lobbyMapID()); }
    void set_isClearStage(bool isClear) { SetIsClearStage(Work::lobby()->lobbyMapID(), isClear); }

    void Init() override { SetIsClearStage("NORMAL", false); }

private:
    Dictionary<std::string, bool> isClearStageDic_;
};

}  // namespace Kd521
