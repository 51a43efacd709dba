/*
 * Looks a sheet up by its ID and shows on a gauge how many of its pieces the player has. Init has
 * to come first, as the frame update returns at once without a sheet. From then on the count is
 * read anew from the progress record, so nobody has to report a change.
 */
#include "puzzle/UIEventRewardPuzzleCompleteCardGauge.h"

#include "core/Collections.h"
#include "data/Work.h"
#include "data/puzzle/SlotPuzzleDataManager.h"
#include "data/puzzle/WorkStageEventPuzzleProgress.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIEventRewardPuzzleCompleteCardGauge)

void UIEventRewardPuzzleCompleteCardGauge::Init(const std::string& puzzleID) {
    puzzleParam_ = SlotPuzzleDataManager::GetPuzzleDataParam(puzzleID);
    if (maxValueLabel_) maxValueLabel_->SetText(std::to_string(puzzleParam_.requiredNum()));
    UpdateGauge(false);
}

float UIEventRewardPuzzleCompleteCardGauge::ratio() const {
    // Keeps the division below from a zero: 3 pieces of 12 give 0.25, and a sheet that requires
    // none gives 0.
    if (IsNullOrEmpty(puzzleParam_) || puzzleParam_.requiredNum() <= 0) return 0;
    return static_cast<float>(count_) / static_cast<float>(puzzleParam_.requiredNum());
}

void UIEventRewardPuzzleCompleteCardGauge::UpdateGauge(bool playAnim) {
    // While the gauge's effect runs the count is left alone, so a change shows only after it.
    if (!puzzleParam_ || isPlayingGaugeEffect()) return;
    const auto& known = Work::puzzleProgress();
    const bool isKnown = known && known->isInitPuzzle();
    count_ = isKnown ? known->GetPuzzleProgressParam(puzzleParam_.puzzleID()).num() : 0;
    if (curValueLabel_) curValueLabel_->SetText(std::to_string(count_));
    // Until the record is ready the gauge stands at 0 and is set without animation.
    SetRatio(ratio(), count_, playAnim && isKnown);
}

}  // namespace Kd521
