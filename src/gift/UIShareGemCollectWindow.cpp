/*
 * Shows how many gems there are, waits for the tap and lets them fly in. OnCollect() starts the
 * animation, whose event leads to FinishAsync(); without an animator it goes there directly.
 * FinishAsync() releases the gems held under the window's name and then closes the window, while a
 * failed opening or an early removal releases them too.
 */
#include "gift/UIShareGemCollectWindow.h"

#include "app/sound/SoundManager.h"
#include "core/SoundNames.h"
#include "data/Work.h"
#include "data/store/WorkGem.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIShareGemCollectWindow)

void UIShareGemCollectWindow::CreateUI(std::int64_t itemCnt, const Callback<>& onClose) {
    const auto window =
        UICommonWindow::CreateUI<UIShareGemCollectWindow>(WINDOW_NAME, {.nestingPanelNo = 1}, onClose);
    if (window)
        window->itemCnt_ = itemCnt;
    else
        Work::gem()->ReleaseActingBuffer(WINDOW_NAME);
}

void UIShareGemCollectWindow::UpdateInit() {
    itemNumber_->set_isChip(true);
    itemNumber_->InitText(itemCnt_);
    collectBtn_->SetDeleTemproaryTriggerEvent({this, &UIShareGemCollectWindow::OnCollect});
    collectBtn_->Shine(true);
    if (const auto events =
            CollectedGemAnimator ? CollectedGemAnimator->GetComponent<AnimationEventHandler>() : nullptr) {
        // First() lets a single event through, so an animation that raises it again does not start
        // FinishAsync() twice.
        events->AnimationEventCalledAsObservable(ShareGemGetEvent)
            .First()
            .Subscribe([this](const std::string&) { FinishAsync(); })
            .EndWith(*this);
    }
    UICommonWindow::UpdateInit();
}

void UIShareGemCollectWindow::OnCollect() {
    SoundManager::Play(SEName::Collect01);
    // The buttons go dead before the animation starts, so a second tap cannot collect again.
    InvalidButton();
    collectBtn_->Shine(false);
    if (CollectedGemAnimator)
        CollectedGemAnimator->Play("ShareGemGetAnime");
    else
        FinishAsync();
}

Task<void> UIShareGemCollectWindow::FinishAsync() {
    // With the default delays the gems are released after 1 second and the window closes 0.8
    // seconds later.
    co_await RealSeconds(GemAddDelayTime).With(this);
    Work::gem()->ReleaseActingBuffer(WINDOW_NAME);
    co_await RealSeconds(CloseDelayTime).With(this);
    Close();
}

// Players who leave before they collect have the gems all the same.
void UIShareGemCollectWindow::OnRemove() {
    // After a normal finish this releases the same name a second time. The check covers a removal
    // that comes when Work::gem() is already gone.
    if (Work::gem()) Work::gem()->ReleaseActingBuffer(WINDOW_NAME);
    UICommonWindow::OnRemove();
}

}  // namespace Kd521
