/*
 * Asks whether the player loves the game, opens the store or the support page according to the
 * answer, and then collects a reward from the server. The question window passes its end action on
 * to the next window before it closes, so the action waits for the last window of the chain. Both
 * answer windows share the reward code of their base class: request, new balance, flight of the
 * coins, and then the action, which is their own Close.
 */
#include "social/UIAreYouLovingWindow.h"

#include "app/link/ExternalLink.h"
#include "app/sound/SoundManager.h"
#include "core/SoundNames.h"
#include "data/Work.h"
#include "data/player/UserRecords.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkGem.h"
#include "engine/FieldReader.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"
#include "ui/dialog/UISimpleMessageWindow.h"
#include "ui/dialog/UIWaitForOrderWindow.h"
#include "ui/widget/motion/UICoinFactoryEffect.h"

namespace Kd521 {

REGISTER_COMPONENT(UIAreYouLovingWindow)
REGISTER_COMPONENT(UIAreYouLovingRewardWindow)
REGISTER_COMPONENT(UIAreYouLovingYesWindow)
REGISTER_COMPONENT(UIAreYouLovingNotYetWindow)

// ---- The question

void UIAreYouLovingWindow::CreateUI(const Callback<>& onClose) {
    const auto window = UICommonWindow::CreateUI<UIAreYouLovingWindow>(WINDOW_NAME);
    // No window means no closing that could run the action later, so it runs at once.
    if (!window) return onClose();
    window->onFinish_ = onClose;
    // Runs what onFinish_ holds at closing: the caller's action if there was no answer, or an
    // empty callback once Answer has taken the action away.
    window->onClose.AddOnce([window] { std::exchange(window->onFinish_, {})(); });
}

void UIAreYouLovingWindow::UpdateInit() {
    UICommonWindow::UpdateInit();
    yesButton_->AddDeleTriggerEvent(Callback<>(
        this, [](UIAreYouLovingWindow& self) { self.Answer(&UIAreYouLovingYesWindow::CreateUI); }));
    notYetButton_->AddDeleTriggerEvent(Callback<>(
        this, [](UIAreYouLovingWindow& self) { self.Answer(&UIAreYouLovingNotYetWindow::CreateUI); }));
}

// From here on the next window has to say when everything is over.
void UIAreYouLovingWindow::Answer(void (*next)(const Callback<>& onClose)) {
    if (std::exchange(isAnswered_, true)) return;
    // Must be taken before Close: closing runs onFinish_, which would report the end while the
    // next window is still to come.
    const Callback<> onFinish = std::exchange(onFinish_, {});
    Close();
    next(onFinish);
}

// ---- The reward

void UIAreYouLovingRewardWindow::Reset() {
    UICommonWindow::Reset();
    closeButtonType_ = CloseButtonType::ID::CUSTOM;
    startTransform_ = object().FindBelow("StartTransform");
    endTransform_ = object().FindBelow("s_icon_coin");
}

void UIAreYouLovingRewardWindow::OnRemove() {
    // The window may go before its coins have flown.
    if (Work::chip()) Work::chip()->ReleaseActingBuffer(BUFFER_NAME);
    UICommonWindow::OnRemove();
}

void UIAreYouLovingRewardWindow::GetReward(const Callback<>& onGetReward) {
    UIWaitForOrderWindow::CreateUI();
    GameConnectionManager::GetAreYouLovingReward(
        [self = Ref(this), onGetReward](const GameResponseParam& answer) {
            UIWaitForOrderWindow::CloseUI();
            self->OnAnswer(answer, onGetReward);
        },
        {});
}

void UIAreYouLovingRewardWindow::OnAnswer(const GameResponseParam& answer, const Callback<>& onGetReward) {
    const JsonConverter result = answer.result();
    const auto balance = result ? result.Get<UserBalanceParam>("balance") : UserBalanceParam(nullptr);
    // Without a balance no amounts change, and the action runs at once so that the window can
    // close.
    if (!balance) return onGetReward();
    // These are totals from the server, not additions, and they are set before anything is checked
    // about the window or the reward.
    Work::chip()->SetChip(balance.freeChip(), balance.purchasedChip());
    Work::gem()->SetServerGem(balance.freeGem(), balance.purchasedGem());
    const auto reward = result.Get<UserBalanceParam>("reward");
    if (!reward || reward.freeChip() <= 0) {
        UISimpleMessageWindow::CreateUIFromMsgID(
            {.text = "MSG_ID_GAME_FAILURE_REWARD_ALREADY_RECEIVED", .onClose = onGetReward});
    } else if (alive()) {
        // The balance above is already set, so the buffer serves the display only. It is released
        // by the same name, in ReleaseBufferLater or, if the window goes first, in OnRemove.
        Work::chip()->RegistActingBuffer(BUFFER_NAME, reward.freeChip());
        PlayCollectEffect(onGetReward);
    }
}

void UIAreYouLovingRewardWindow::PlayCollectEffect(const Callback<>& onEnd) {
    constexpr float FLIGHT = 0.8F;
    // Keeps a second press from asking for the reward again while the coins fly.
    if (closeButton()) closeButton()->Disable(true);
    SoundManager::Play(SEName::Collect01);
    // Runs on its own timer: the buffer goes after half a second, while the action waits for one
    // second after the effect has ended.
    StartRoutine(ReleaseBufferLater());
    UICoinFactoryEffect::CreateUIWorldPos(BUFFER_NAME, FLIGHT, startTransform_, endTransform_,
                                          [self = Ref(this), onEnd] {
                                              if (self) self->StartRoutine(self->FinishLater(onEnd));
                                          });
}

Routine UIAreYouLovingRewardWindow::ReleaseBufferLater() {
    co_await RealSeconds(0.5);
    Work::chip()->ReleaseActingBuffer(BUFFER_NAME);
}

// The action is taken by value because the coroutine goes on after its caller has returned, when a
// reference could dangle.
Routine UIAreYouLovingRewardWindow::FinishLater(Callback<> onEnd) {
    co_await RealSeconds(1);
    onEnd();
}

void UIAreYouLovingYesWindow::OnClickCustomCloseButton() {
    // The page opens before the request, so it does not depend on the server's answer.
    AppLink::OpenStorePage();
    GetReward({this, &UIAreYouLovingYesWindow::Close});
}

// Differs from the Yes window only in the page: the request passes on nothing about the choice, so
// both answers lead to the same reward.
void UIAreYouLovingNotYetWindow::OnClickCustomCloseButton() {
    AppLink::OpenSupportPage();
    GetReward({this, &UIAreYouLovingNotYetWindow::Close});
}

}  // namespace Kd521
