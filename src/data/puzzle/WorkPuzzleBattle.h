// The fight for somebody's pieces that is on the screen.
#pragma once

#include "core/WorkBase.h"
#include "data/puzzle/PuzzleResponseParams.h"

namespace Kd521 {

class WorkPuzzleBattle : public WorkBase {
public:
    // None while there is no fight.
    const PuzzleBattleTargetUserParam& currentTarget() const { return currentTarget_; }
    void set_currentTarget(PuzzleBattleTargetUserParam target) { currentTarget_ = std::move(target); }

    // Players on whom revenge can be taken instead; none before the list was fetched. The current target
    // comes first, so that the player can go back to it.
    const GetRevengeUserListResponseParam& revengeListParam() const { return revengeListParam_; }
    void set_revengeListParam(GetRevengeUserListResponseParam list);

    void CloseBattle();

private:
    PuzzleBattleTargetUserParam currentTarget_{nullptr};
    GetRevengeUserListResponseParam revengeListParam_{nullptr};
};

}  // namespace Kd521
