/*
 * Shows the winnings of a card game and ticks off the prizes found. OnStart zeroes the amounts and
 * labels the prizes for the current bet; Show then records new totals, and FrameUpdate starts the
 * counting when the numbers are free. Chips and sum are counted independently of each other.
 */
#include "bonus/BonusGameScoreBoard.h"

#include "bonus/BonusGame.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd521 {

REGISTER_COMPONENT(BonusGameScoreBoard)

void BonusGameScoreBoard::OnStart() {
    if (chips_) chips_->SetChips(0, 0);
    if (win_) win_->SetChips(0, 0);
    if (!prizes_) prizes_ = SafeFindChildren(object().parent(), "prizes");
    if (!prizes_ || !Work::instance()) return;
    const MiniGameParam game = BonusGame::minigame();
    const JsonConverter param = game ? game.param() : nullptr;
    if (!param) return;
    const auto cards = param.ToSubClass<PickCardsParam>();
    for (const ObjectRef& prize : GetChildren(prizes_)) {
        // The item is a temporary that serves to write the label, with the object's name as the
        // score name.
        BonusGame::ScoreDescriptionItem("", SafeGetComponentInChildren<Label>(prize, "label"), prize->name())
            .SetScore(cards, Work::slotStageInfo()->curNomalBetPrice);
    }
}

void BonusGameScoreBoard::Show(const std::string& scoreName, std::int64_t chips, std::int64_t multiplier,
                               std::int64_t win) {
    wonChips_ = chips;
    wonSum_ = win;
    if (multiplier_) multiplier_->SetText(MsgManager::GetMultiStr(static_cast<std::int32_t>(multiplier)));
    EnableWithSetTrigger(GetComponent<Animator>(), "found");
    const ObjectRef prize = prizes_ && !scoreName.empty() ? SafeFindChildren(prizes_, scoreName) : nullptr;
    if (!prize) return;
    SafeSetActive(SafeFindChildren(prize, "check"), true);
    if (const auto label = SafeGetComponentInChildren<Label>(prize, "label")) label->SetAlpha(0.55F);
}

// A new count would begin where the running one was to end, and the amount would jump there.
void BonusGameScoreBoard::FrameUpdate() {
    const auto goOn = [](const Ref<Number>& label, std::int64_t& counted, std::int64_t won) {
        constexpr float COUNT_TIME = 0.6F;
        // The order of the tests matters: while the label is still counting, the exchange does not
        // run and the new amount stays pending. If 300 and then 500 arrive during a count, the
        // next count goes straight to 500.
        if (label && !label->isDirty() && std::exchange(counted, won) != won)
            label->SetChips(won, COUNT_TIME);
    };
    goOn(chips_, countedChips_, wonChips_);
    goOn(win_, countedSum_, wonSum_);
}

}  // namespace Kd521
