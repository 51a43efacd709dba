#include "bonus/BonusGame.h"

#include "data/Work.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(BonusGame)

MiniGameParam BonusGame::minigame() {
    return Work::slotStageInfo()->machine().miniGame();
}

void BonusGame::Init(PickCardsResultParam result, std::int64_t bet,
                     std::shared_ptr<ChipOffsetHandler> chipOffsetHandler, Callback<> finishEvent) {
    finishEvent();
}

Routine BonusGame::BonusGameStartEffectCoroutine(Callback<> callback) {
    callback();
    co_return;
}

BonusGame::BONUS_RESULT_MESSAGE BonusGame::GetResultMessage() const {
    if (IsAwesome()) return BONUS_RESULT_MESSAGE::AWESOME;
    if (IsGreat()) return BONUS_RESULT_MESSAGE::GREAT;
    return IsGood() ? BONUS_RESULT_MESSAGE::GOOD : BONUS_RESULT_MESSAGE::FINISH;
}

}  // namespace Kd521
