/*
 * Adds gems to the client's count, holds them back under the window's name and releases them when
 * the player collects. The click itself releases nothing: it triggers an animation, whose event
 * starts CollectAsync, and that hands the gems over and closes the window after two waits.
 * HandOver also closes a waiting overlay.
 */
#include "reward/UISimpleGemCollectWindow.h"

#include "app/sound/SoundManager.h"
#include "core/SoundNames.h"
#include "data/Work.h"
#include "data/store/WorkGem.h"
#include "engine/FieldReader.h"
#include "ui/dialog/UIWaitForOrderWindow.h"
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd521 {

REGISTER_COMPONENT(UISimpleGemCollectWindow)

void UISimpleGemCollectWindow::CreateUI(std::int64_t count, const Callback<>& onClose) {
    // The gems are counted at once, and held back until the player has collected them: whoever looks at the
    // server's count meanwhile finds them there already.
    if (count > 0 && Work::gem()) {
        Work::gem()->Add(count);
        Work::gem()->RegistActingBuffer(WINDOW_NAME, count);
    }
    const auto window = UICommonWindow::CreateUI<UISimpleGemCollectWindow>(WINDOW_NAME);
    if (!window) {
        // With no window to collect in, the gems are released at once, and the caller is told just
        // as if a window had closed.
        HandOver();
        return onClose();
    }
    window->itemCnt_ = count;
    window->onClose.AddOnce(onClose);
    window->collectBtn_->SetDeleTriggerEvent({window, &UISimpleGemCollectWindow::OnClickCollect});
}

void UISimpleGemCollectWindow::HandOver() {
    if (Work::gem()) Work::gem()->ReleaseActingBuffer(WINDOW_NAME);
    if (UIWaitForOrderWindow::IsOpen()) UIWaitForOrderWindow::CloseUI();
}

void UISimpleGemCollectWindow::UpdateInit() {
    collectBtn_->Shine(true);
    itemNumber_->set_isChip(true);
    itemNumber_->InitText(itemCnt_);
    UICommonWindow::UpdateInit();
    if (!CollectedGemAnimator || !CollectGemEventHandler) return;
    // Only the first such event counts, so a repeated animation cannot start a second collection.
    CollectGemEventHandler->AnimationEventCalledAsObservable(StartedEvent)
        .First()
        .Subscribe([this](const std::string&) { CollectAsync(); })
        .EndWith(*this);
}

void UISimpleGemCollectWindow::OnClickCollect() {
    EnableWithSetTrigger(CollectedGemAnimator, OnClickedAnimationTrigger);
    SoundManager::Play(SEName::Collect01);
    InvalidButton();
    collectBtn_->Shine(false);
}

Task<void> UISimpleGemCollectWindow::CollectAsync() {
    // With the default delays the gems are released 1 second after the event, and the window
    // closes 0.8 seconds later, at 1.8.
    co_await RealSeconds(GemAddDelayTime).With(this);
    HandOver();
    co_await RealSeconds(CloseDelayTime).With(this);
    Close();
}

// Players who leave before they collect have the gems all the same.
void UISimpleGemCollectWindow::OnRemove() {
    if (Work::gem()) Work::gem()->ReleaseActingBuffer(WINDOW_NAME);
    UICommonWindow::OnRemove();
}

}  // namespace Kd521
