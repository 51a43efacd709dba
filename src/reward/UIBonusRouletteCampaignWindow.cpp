/*
 * Shows a countdown to the end of the faster roulette recovery. The time left is read from the
 * event schedule, turned into a text of fixed width and spread over six single digit labels, once
 * at the start and again on every stay update.
 */
#include "reward/UIBonusRouletteCampaignWindow.h"

#include "core/TimeUtil.h"
#include "data/event/EventDataManager.h"
#include "data/event/EventScheduleManager.h"
#include "engine/FieldReader.h"
#include "ui/dialog/OpenAsync.h"
#include "ui/widget/motion/AnimatorExtension.h"
#include "ui/window/BoardManager.h"
#include "ui/window/Button.h"

namespace Kd521 {

REGISTER_COMPONENT(UIBonusRouletteCampaignWindow)

Task<void> UIBonusRouletteCampaignWindow::CreateUI(Callback<> onClose) {
    co_await OpenAsync<UIBonusRouletteCampaignWindow>(WINDOW_NAME, {.nestingPanelNo = 1}, onClose);
}

void UIBonusRouletteCampaignWindow::UpdateInit() {
    if (const auto close = SafeGetComponent<Button>(SafeFindChildren(&object(), BTN_WINDOW_CLOSE)))
        close->SetDeleTriggerEvent({this, &UIBonusRouletteCampaignWindow::Close});
    // Filled in before the first stay update, so the template's own digits need not be seen.
    UpdateTimeLeftText();
    UIBoardBase::UpdateInit();
}

// Without the event the time left is 0, so the window counts as run out instead of failing.
std::int64_t UIBonusRouletteCampaignWindow::GetTimeLeft() const {
    const auto event =
        EventDataManager::GetRootParam(EventParamNameType::ID::EVT_TBB_ID_BONUS_ROULETTE_FAST_RECOVERY);
    return event ? EventScheduleManager::GetRemainingTime(event.termID()) : 0;
}

// The text must keep two digits for the hours. From a hundred hours on, "100:00:00" would push a
// colon into place 3, so it stays at "99:99:99".
std::string UIBonusRouletteCampaignWindow::GetTimeLeftText(std::int64_t left) {
    return left < TimeUtil::SEC_100_HOUR * TimeUtil::NSEC_SECOND ? TimeUtil::ToStrHMS(left) : "99:99:99";
}

void UIBonusRouletteCampaignWindow::UpdateTimeLeftText() {
    // The labels are numbered from the right; the colons between them never change.
    constexpr std::pair<const char*, std::size_t> DIGITS[] = {{"digit_label6", 0}, {"digit_label5", 1},
                                                              {"digit_label4", 3}, {"digit_label3", 4},
                                                              {"digit_label2", 6}, {"digit_label1", 7}};
    // For "12:34:56", digit_label6 takes place 0, the "1", and digit_label1 takes place 7, the
    // "6". Places 2 and 5 are the colons and are left out.
    const std::string text = GetTimeLeftText(GetTimeLeft());
    for (const auto& [name, place] : DIGITS) {
        if (const auto digit = SafeGetComponent<Label>(SafeFindChildren(&object(), name)))
            digit->SetText(text.substr(place, 1));
    }
}

void UIBonusRouletteCampaignWindow::UpdateClose() {
    if (BoardManager::GetMessageParam(WINDOW_NAME)) {
        BoardManager::ReplaceMask(&object());
        EnableWithSetBool(GetAnimator(&object()), "out", true);
    }
    UIBoardBase::UpdateClose();
}

}  // namespace Kd521
