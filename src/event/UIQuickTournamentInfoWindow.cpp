/*
 * Fills the window from two data tables once it is open. The labels decide how much is read: the
 * first asks for rank or round 1, and each further label for the next one.
 */
#include "event/UIQuickTournamentInfoWindow.h"

#include "data/event/QuickTournamentRankRewardDataManager.h"
#include "data/event/QuickTournamentRoundScaleDataManager.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIQuickTournamentInfoWindow)

void UIQuickTournamentInfoWindow::CreateUI(Callback<> onClose) {
    const auto window = UICommonWindow::CreateUI<UIQuickTournamentInfoWindow>(
        WINDOW_NAME, {.parentDirectory = "Message/QuickTournament/"}, std::move(onClose));
    if (!window) return;
    window->SetRewards();
    window->SetScales();
}

void UIQuickTournamentInfoWindow::SetRewards() {
    std::int32_t rank = 0;
    for (const auto& label : rewardLabelList_) {
        const std::int64_t chips =
            QuickTournamentRankRewardDataManager::GetQuickTournamentRankRewardDataParam(++rank).rewardChips();
        // A rank without chips shows a dash, written to the plain Label of the same object.
        if (chips != 0)
            label->SetText(chips, 0);
        else
            label->GetComponent<Label>()->SetText("-");
    }
}

void UIQuickTournamentInfoWindow::SetScales() {
    std::int32_t round = 0;
    for (const auto& label : scaleLabelList_) {
        const auto row = QuickTournamentRoundScaleDataManager::GetQuickTournamentRoundScaleDataParam(++round);
        // One decimal is always shown, so a scale of 2 reads "2.0X".
        label->SetText(fmt::format("{:.1f}X", row.scale()));
    }
}

}  // namespace Kd521
