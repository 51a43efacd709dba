/*
 * Holds the target and the revenge list of one fight. The target has to be set before the list,
 * which takes a copy of it at its head; closing drops both.
 */
#include "data/puzzle/WorkPuzzleBattle.h"

namespace Kd521 {

void WorkPuzzleBattle::set_revengeListParam(GetRevengeUserListResponseParam list) {
    if (list && currentTarget_) {
        auto targets = list.userList() ? list.userList() : JsonList<PuzzleBattleTargetUserParam>();
        targets.Insert(0, currentTarget_.Copy<PuzzleBattleTargetUserParam>());
        list.set_userList(targets);
    }
    revengeListParam_ = std::move(list);
}

void WorkPuzzleBattle::CloseBattle() {
    currentTarget_ = nullptr;
    revengeListParam_ = nullptr;
}

}  // namespace Kd521
