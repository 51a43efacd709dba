// More mission progress for a gem with every spin. The player switches it between spins; the server hears of
// it before the next one.
#pragma once

#include <cstdint>

#include "core/Names.h"

namespace Kd521 {

class ScaleMissionProgressWithGemEverySpinSwitch {
public:
    // In missions for wins or symbols on the quest's map, once the tutorial is over.
    bool CanUse() const;
    bool CanTurnOn() const { return CanUse(); }
    void TurnOn();
    void TurnOff() { state_.isOnClient = false; }
    void TurnOffIfCanNotTurnOn();
    bool IsOn() const { return state_.isOnClient; }
    bool IsOff() const { return !IsOn(); }

    std::int64_t GetAppliedScale() const { return IsOn() ? GetAppliedScaleIfOn() : 1; }
    static std::int64_t GetAppliedScaleIfOn();
    std::int64_t GetConsumedGem() const;  // with every spin

    void SetFreeSpinState(bool isFreeSpin) { state_.isFreeSpin = isFreeSpin; }
    bool IsFreeSpinState() const { return state_.isFreeSpin; }

    // A bonus game takes the machine's place, and its switch with it.
    void BackupState() const { BackupedState = state_; }
    void RestoreState() { state_ = BackupedState; }

    void PostChangeToServer();

private:
    struct State {
        bool isFreeSpin = false;
        bool isOnClient = false;
        bool isOnServer = false;
        bool doneFirstPost = false;  // the server knows the switch
    };
    static State BackupedState;

    State state_;
};

}  // namespace Kd521
