#include "store/VipRankUpNoticeParam.h"

#include "net/GameHooks.h"

namespace Kd521 {

ANSWER_HOOKS(VipRankUp) {
    gameHooks.tellRankUp = [] { NoticeGameManager::AddNotice(VipRankUpNoticeParam::Create()); };
}

}  // namespace Kd521
