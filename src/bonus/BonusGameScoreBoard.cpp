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
        BonusGame::ScoreDescriptionItem("", SafeGetComponentInChildren<Label>(prize, "label"), prize->name())
            .SetScore(cards, Work::slotStageInfo()->curNomalBetPrice);
    }
}

void BonusGameScoreBoard::Show(const std::string& scoreName, std::int64_t chips, std::int64_t multiplier,
                               std::int64_t win) {
    // A card that changes nothing leaves a count alone, which would jump to its end.
    const auto count = [](const Ref<Number>& label, std::int64_t& counted, std::int64_t amount) {
        constexpr float COUNT_TIME = 0.6F;
        if (std::exchange(counted, amount) != amount && label) label->SetChips(amount, COUNT_TIME);
    };
    count(chips_, countedChips_, chips);
    if (multiplier_) multiplier_->SetText(MsgManager::GetMultiStr(static_cast<std::int32_t>(multiplier)));
    count(win_, countedWin_, win);
    EnableWithSetTrigger(GetComponent<Animator>(), "found");
    const ObjectRef prize = prizes_ && !scoreName.empty() ? SafeFindChildren(prizes_, scoreName) : nullptr;
    if (!prize) return;
    SafeSetActive(SafeFindChildren(prize, "check"), true);
    if (const auto label = SafeGetComponentInChildren<Label>(prize, "label")) label->SetAlpha(0.55F);
}

}  // namespace Kd521
