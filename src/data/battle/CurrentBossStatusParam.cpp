/*
 * Puts together the targeted player's record when first asked; a later change of name or piece
 * count does not rebuild it.
 */
#include "data/battle/CurrentBossStatusParam.h"

namespace Kd521 {

const PuzzleBattleTargetUserParam& CurrentBossStatusResponseParam::targetUserParam() const {
    if (!targetUserParam_) {
        targetUserParam_ = PuzzleBattleTargetUserParam::CreateTargetUserParam(
            targetUserName(), targetUserfacebookID(), "", puzzleNum(), IsDummyUser(), dummySpriteName(),
            targetUserSearchID());
    }
    return targetUserParam_;
}

}  // namespace Kd521
