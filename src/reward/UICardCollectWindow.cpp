/*
 * Opens the window for a gift card and plays its hand-over: the open window gets its card, a press
 * on the button starts a timed sequence, and the details follow one panel above. The close at the
 * end of that sequence lets ShowAsync finish. CreateUI starts this without waiting, while
 * CreateUIAsync returns the task for the caller to await.
 */
#include "reward/UICardCollectWindow.h"

#include "app/sound/SoundManager.h"
#include "core/SoundNames.h"
#include "engine/FieldReader.h"
#include "reward/UICardDetailWindow.h"
#include "reward/UICollectionCardImage.h"
#include "ui/dialog/OpenAsync.h"

namespace Kd521 {

REGISTER_COMPONENT(UICardCollectWindow)

void UICardCollectWindow::CreateUI(const CardDataParam& card, std::int32_t nestingPanelNo,
                                   const std::string& windowName, const Callback<>& onClose) {
    ShowAsync(card, nestingPanelNo, windowName, onClose);
}

Task<void> UICardCollectWindow::CreateUIAsync(CardDataParam card, std::int32_t nestingPanelNo) {
    return ShowAsync(card, nestingPanelNo, WINDOW_NAME, {});
}

Task<void> UICardCollectWindow::ShowAsync(CardDataParam card, std::int32_t nestingPanelNo,
                                          std::string windowName, Callback<> onClose) {
    const auto window =
        co_await OpenAsync<UICardCollectWindow>(windowName, {.nestingPanelNo = nestingPanelNo}, onClose);
    if (!window) co_return;
    // UpdateInit shows card_, which is null until this line, so keep the assignment directly after
    // the opening.
    window->card_ = card;
    window->nestingPanelNo_ = nestingPanelNo;
    co_await window->WaitUntilClosed();
}

void UICardCollectWindow::UpdateInit() {
    UICommonWindow::UpdateInit();
    cardImage_->SetCard(card_);
    collectBtn_->AddDeleTemproaryTriggerEvent({this, &UICardCollectWindow::Collect});
}

void UICardCollectWindow::Collect() {
    collectBtn_->Disable(true);
    SoundManager::Play(SEName::Collect01);
    ShowDetailAsync();
}

Task<void> UICardCollectWindow::ShowDetailAsync() {
    constexpr double BEFORE = 0.8, AFTER = 0.4;
    co_await RealSeconds(BEFORE).With(this);
    // From panel 1 the details open on panel 2. The wait below starts once they have closed or
    // could not be opened.
    co_await UICardDetailWindow::CreateUIAsync(card_, true, true, nestingPanelNo_ + 1, true);
    co_await RealSeconds(AFTER).With(this);
    Close();
}

}  // namespace Kd521
