/*
 * Holds back a number of chips under the window's name until the player collects them. A tap on
 * the button counts the reward number down to 0 and starts the coin effect, which closes the
 * window, while a separate task releases the chips.
 */
#include "reward/UISimpleChipCollectWindow.h"

#include "app/sound/SoundManager.h"
#include "core/SoundNames.h"
#include "data/Work.h"
#include "data/store/WorkChip.h"
#include "engine/FieldReader.h"
#include "ui/widget/motion/UICoinFactoryEffect.h"

namespace Kd521 {

REGISTER_COMPONENT(UISimpleChipCollectWindow)

void UISimpleChipCollectWindow::CreateUI(std::int64_t count) {
    const auto window = UICommonWindow::CreateUI<UISimpleChipCollectWindow>(WINDOW_NAME);
    if (!window) return;
    window->itemCnt_ = count;
    // Registered only once the window exists, since its tap and its removal are what release the
    // chips.
    Work::chip()->RegistActingBuffer(WINDOW_NAME, count);
    window->collectBtn_->SetDeleTriggerEvent({window, &UISimpleChipCollectWindow::OnClickCollect});
}

void UISimpleChipCollectWindow::UpdateInit() {
    playerTotalChipsLabel_->Init();
    collectBtn_->Shine(true);
    rewardChipsNumber_->InitText(itemCnt_);
    UICommonWindow::UpdateInit();
}

void UISimpleChipCollectWindow::OnClickCollect() {
    constexpr float DURATION = 1;
    InvalidButton();
    collectBtn_->Shine(false);
    SoundManager::Play(SEName::Collect01);
    // Shares DURATION with the coins, so that both take one second; the release falls halfway
    // through.
    rewardChipsNumber_->SetChips(0, DURATION);
    UICoinFactoryEffect::CreateUIWorldPosHasEndDelay(
        WINDOW_NAME, DURATION, UICoinFactoryEffect::END_DELAY_MEDIUM, effectStartPoint_, effectMidPoint,
        effectEndPoint_, {this, &UISimpleChipCollectWindow::Close});
    ReleaseLater();
}

Task<void> UISimpleChipCollectWindow::ReleaseLater() {
    constexpr double AFTER_THE_TAP = 0.5;
    co_await RealSeconds(AFTER_THE_TAP);
    if (Work::chip()) Work::chip()->ReleaseActingBuffer(WINDOW_NAME);
}

void UISimpleChipCollectWindow::OnRemove() {
    // Covers a window that goes before the tap, when ReleaseLater was never started.
    if (Work::chip()) Work::chip()->ReleaseActingBuffer(WINDOW_NAME);
    UICommonWindow::OnRemove();
}

}  // namespace Kd521
