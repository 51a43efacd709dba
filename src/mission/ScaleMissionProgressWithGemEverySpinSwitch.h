// More mission progress for a gem with every spin.
#pragma once

#include <cstdint>

#include "core/Names.h"

namespace Kd521 {

// So far it only knows what it is worth.
class ScaleMissionProgressWithGemEverySpinSwitch {
public:
    bool CanUse() const { return false; }  // only in missions, of which there are none yet
    void TurnOn() { isOn_ = true; }
    void TurnOff() { isOn_ = false; }
    bool IsOn() const { return isOn_; }
    std::int64_t GetAppliedScale() const;

    // It can be used in missions, of which there are none yet: it stays off, and the server need not know of it.
    bool CanTurnOn() const { return false; }
    void TurnOffIfCanNotTurnOn() { if (!CanTurnOn()) TurnOff(); }
    std::int64_t GetConsumedGem() const { return 0; }  // with every spin
    void SetFreeSpinState(bool isFreeSpin) {}
    void BackupState() {}
    void RestoreState() {}
    void PostChangeToServer() {}

private:
    bool isOn_ = false;
};

}  // namespace Kd521
