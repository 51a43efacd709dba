#include "battle/BossBattleHandler.h"

#include "data/slot/SlotPlayParam.h"

namespace Kd521 {

void BossBattleHandler::SetCurrentBossHP(const PlayUpdateResponse& response) {
    currentData_.set_hp(response.bossStatus().hp());
}

}  // namespace Kd521
