#include "reward/UISimpleGemCollectWindow.h"

#include "app/sound/SoundManager.h"
#include "data/Work.h"
#include "data/store/WorkGem.h"
#include "engine/FieldReader.h"
#include "ui/dialog/UIWaitForOrderWindow.h"
#include "ui/widget/AnimatorExtension.h"

namespace Kd521 {

REGISTER_COMPONENT(UISimpleGemCollectWindow)

void UISimpleGemCollectWindow::CreateUI(std::int64_t count, const Callback<>& onClose) {
    const auto window = UICommonWindow::CreateUI<UISimpleGemCollectWindow>(WINDOW_NAME);
    if (!window) {
        HandOver(count);
        return onClose();
    }
    window->itemCnt_ = count;
    window->onClose.AddOnce(onClose);
    window->collectBtn_->SetDeleTriggerEvent({window, &UISimpleGemCollectWindow::OnClickCollect});
}

void UISimpleGemCollectWindow::HandOver(std::int64_t count) {
    if (count > 0 && Work::gem()) Work::gem()->Add(count);
    if (UIWaitForOrderWindow::IsOpen()) UIWaitForOrderWindow::CloseUI();
}

void UISimpleGemCollectWindow::UpdateInit() {
    collectBtn_->Shine(true);
    itemNumber_->set_isChip(true);
    itemNumber_->InitText(itemCnt_);
    UICommonWindow::UpdateInit();
    if (!CollectedGemAnimator || !CollectGemEventHandler) return;
    CollectGemEventHandler->AnimationEventCalledAsObservable(StartedEvent)
        .First()
        .Subscribe([this](const std::string&) { CollectAsync(); })
        .EndWith(*this);
}

void UISimpleGemCollectWindow::OnClickCollect() {
    EnableWithSetTrigger(CollectedGemAnimator, OnClickedAnimationTrigger);
    SoundManager::Play("SE_COLLECT01");
    InvalidButton();
    collectBtn_->Shine(false);
}

Task<void> UISimpleGemCollectWindow::CollectAsync() {
    co_await engine::RealSeconds(GemAddDelayTime).With(this);
    HandOver(std::exchange(itemCnt_, 0));
    co_await engine::RealSeconds(CloseDelayTime).With(this);
    Close();
}

// Who leaves before has the gems all the same.
void UISimpleGemCollectWindow::OnRemove() {
    if (Work::gem()) Work::gem()->Add(std::exchange(itemCnt_, 0));
    UICommonWindow::OnRemove();
}

}  // namespace Kd521
