/*
 * Turns the tellRankUp hook into a queued notice, which opens the rank window when its turn comes.
 */
#include "store/VipRankUpNoticeParam.h"

#include "net/GameHooks.h"
#include "store/UIVipRankUp.h"

namespace Kd521 {

ANSWER_HOOKS(VipRankUp) {
    gameHooks.tellRankUp = [] { NoticeGameManager::AddNotice(VipRankUpNoticeParam::Create()); };
}

void VipRankUpNoticeParam::CreateNoticeWindow() {
    // Holding self keeps the notice alive until the window closes.
    UIVipRankUp::CreateUIIfNeeded([self = Ref(this)] { self->onNoticeWindowClose.Run(); });
}

}  // namespace Kd521
