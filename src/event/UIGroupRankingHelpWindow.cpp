/*
 * Opens, fills and closes the two ranking help boards through a shared base. Open takes the
 * window's class, whose WINDOW_NAME decides which board appears. The daily window writes its chips
 * first and then lets the base bind the close button, while the event window uses the base's steps
 * as they are.
 */
#include "event/UIGroupRankingHelpWindow.h"

#include "data/MsgManager.h"
#include "data/event/RankingRewardDataManager.h"
#include "engine/FieldReader.h"
#include "engine/ui/Label.h"
#include "ui/dialog/OpenAsync.h"
#include "ui/window/BoardManager.h"
#include "ui/window/Button.h"

namespace Kd521 {

REGISTER_COMPONENT(UIGroupRankingHelpWindow)
REGISTER_COMPONENT(UIEventGroupRankingInfoWindow)

template <class T>
Task<void> AbstractRankingHelpWindow::Open(Callback<> onClose) {
    co_await OpenAsync<T>(T::WINDOW_NAME, {.nestingPanelNo = 0}, onClose);
}

void AbstractRankingHelpWindow::UpdateInit() {
    const auto close = SafeGetComponentInChildren<Button>(&object(), "CloseButton");
    if (close) close->AddDeleTriggerEvent({this, &AbstractRankingHelpWindow::Close});
    UIBoardBase::UpdateInit();
}

void AbstractRankingHelpWindow::UpdateClose() {
    const auto record = BoardManager::GetMessageParam(windowName());
    // Without a record of this board there is nothing to close, and the base's UpdateClose is not
    // reached either.
    if (!record || record->isNull()) return;
    LeavePicture();
    BoardManager::CloseBoard(windowName());
    UIBoardBase::UpdateClose();
}

// ---- The ranking of the day

Task<void> UIGroupRankingHelpWindow::CreateUI(Callback<> onClose) {
    return Open<UIGroupRankingHelpWindow>(std::move(onClose));
}

void UIGroupRankingHelpWindow::UpdateInit() {
    const auto rewards = RankingRewardDataManager::GetRankingRewardParam(RankingRewardDataManager::DAILY);
    for (std::int32_t place = 1; place <= SHOWN_REWARDS; ++place) {
        const ObjectRef row = SafeFindChildren(&object(), fmt::format("{}th", place));
        const auto label = SafeGetComponentInChildren<Label>(row, "ChipsLabel");
        // Places count from 1 but rewards from 0, so the row "1th" shows rewards[0]. If there are
        // fewer rewards than rows, the rows left over show 0 chips.
        const auto index = static_cast<std::size_t>(place) - 1;
        const std::int64_t chips = index < rewards.size() ? rewards[index].itemNum() : 0;
        if (label) label->SetText(MsgManager::ToSIPrefixStr(chips, 3, 0, true, true));
    }
    AbstractRankingHelpWindow::UpdateInit();
}

// ---- The rankings of an event

Task<void> UIEventGroupRankingInfoWindow::CreateUI(Callback<> onClose) {
    return Open<UIEventGroupRankingInfoWindow>(std::move(onClose));
}

}  // namespace Kd521
