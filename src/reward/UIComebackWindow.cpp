/*
 * Shows a count of held-back chips and gives them out with a coin effect. CreateUI stores the
 * count on the opened window, UpdateInit displays it, and a press on the button takes the number
 * to zero and starts the effect, which gets Close as its callback. The chips stay held under
 * WINDOW_NAME until the close action or the removal releases them.
 */
#include "reward/UIComebackWindow.h"

#include "app/sound/SoundManager.h"
#include "core/SoundNames.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/store/WorkChip.h"
#include "engine/FieldReader.h"
#include "ui/dialog/OpenAsync.h"
#include "ui/widget/motion/AnimatorExtension.h"
#include "ui/widget/motion/UICoinFactoryEffect.h"
#include "ui/window/BoardManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UIComebackWindow)

Task<void> UIComebackWindow::CreateUI(std::int64_t count, Callback<> onClose) {
    // The chips are released before the caller's action runs, so that action must not count on
    // them still being held.
    const Callback<> end = [onClose] {
        if (Work::chip()) Work::chip()->ReleaseActingBuffer(WINDOW_NAME);
        onClose();
    };
    const auto window = co_await OpenAsync<UIComebackWindow>(WINDOW_NAME, {.nestingPanelNo = 1}, end);
    if (window) window->chipCnt_ = count;
}

void UIComebackWindow::UpdateInit() {
    const ObjectRef self = &object();
    locShare_ = SafeFindChildren(self, LOC_SHARE);
    collectBtn_ = SafeGetComponent<Button>(SafeFindChildren(self, BTN_COLLECT));
    chipNumber_ = SafeGetComponent<Number>(SafeFindChildren(self, "num_bonus_number"));
    // The share object may be absent, but the button and the number are used unchecked below, so
    // the template must contain both.
    if (locShare_) locShare_->SetActive(false);
    collectBtn_->SetDeleTriggerEvent({this, &UIComebackWindow::OnClickCollect});
    collectBtn_->Text(MsgManager::GetText("MSG_ID_GAME_COMMON_BTN_COLLECT"));
    chipNumber_->set_isChip(true);
    chipNumber_->InitText(chipCnt_);
    UIBoardBase::UpdateInit();
}

void UIComebackWindow::OnClickCollect() {
    constexpr float DURATION = 0.8F;
    constexpr Vec2 BESIDE_AND_ABOVE{-0.8F, 0.8F};
    const ObjectRef coin = SafeFindChildren(&object(), "coin");
    const ObjectRef counter = SafeFindChildren(SafeFindChildren(&object(), "chips"), "s_icon_coin");
    SoundManager::Play(SEName::Collect01);
    InvalidButton();
    chipNumber_->SetChips(0, DURATION);
    // A coin at (1.0, 2.0) gives a cPos of (0.2, 2.8).
    const Vec2 start(coin->worldPosition());
    UICoinFactoryEffect::CreateUI(
        {.bufferName = WINDOW_NAME, .sPos = start, .cPos = start + BESIDE_AND_ABOVE, .coinIcon = counter},
        {this, &UIComebackWindow::Close}, UICoinFactoryEffect::WIDGETLAYER::UI);
}

void UIComebackWindow::UpdateClose() {
    // The mask and the animation depend on BoardManager having a parameter under this name; the
    // base class is called either way.
    if (BoardManager::GetMessageParam(WINDOW_NAME)) {
        BoardManager::ReplaceMask(&object());
        EnableWithSetBool(GetAnimator(&object()), "close", true);
    }
    UIBoardBase::UpdateClose();
}

void UIComebackWindow::OnRemove() {
    // The close action may have released the same name already, so one window can lead to two
    // releases.
    if (Work::chip()) Work::chip()->ReleaseActingBuffer(WINDOW_NAME);
    UIBoardBase::OnRemove();
}

}  // namespace Kd521
