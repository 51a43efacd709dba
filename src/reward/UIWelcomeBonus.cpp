/*
 * Offers the welcome chips and asks the server for them when the player presses the close button,
 * which here serves to collect. The request goes out behind a waiting window, and `ReceiveAnswer`
 * decides between `CollectAsync`, with flying coins, and `LeaveAsync`, which only plays the way
 * out. Paid chips are in the user data at once but held back under `WINDOW_NAME` until `OnRemove`
 * releases them.
 */
#include "reward/UIWelcomeBonus.h"

#include "app/sound/SoundManager.h"
#include "core/SoundNames.h"
#include "core/TimeUtil.h"
#include "data/GameDataManager.h"
#include "data/GlobalValueManager.h"
#include "data/Work.h"
#include "data/player/WhoPlays.h"
#include "data/player/WorkFlag.h"
#include "data/store/WorkChip.h"
#include "engine/FieldReader.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"
#include "net/LaunchLogs.h"
#include "ui/dialog/UIWaitForOrderWindow.h"
#include "ui/widget/motion/AnimationNames.h"
#include "ui/widget/motion/UICoinFactoryEffect.h"

namespace Kd521 {

REGISTER_COMPONENT(UIWelcomeBonus)

std::int64_t UIWelcomeBonus::Chips() {
    return GameDataManager::GetParam(GameParamType::ID::WELCOME_BONUS, std::int64_t{0});
}

void UIWelcomeBonus::CreateUI(Callback<> onClose) {
    const auto window = UICommonWindow::CreateUI<UIWelcomeBonus>(WINDOW_NAME, {.foregroundParticle = true},
                                                                 std::move(onClose));
    if (!window) return;
    window->rewardNumber->InitText(Chips());
    window->PlaySoundsAsync();
}

void UIWelcomeBonus::SECall() {
    SoundManager::Play(SEName::Welcome03);
}

Task<void> UIWelcomeBonus::PlaySoundsAsync() {
    const auto handler = animationEventHandler;
    // The second event is listened for only once the first has come, so the animation has to send
    // them in this order.
    co_await FirstOf(handler->AnimationEventCalledAsObservable("WelcomeBonusSoundEvent01")).With(this);
    SoundManager::Play(SEName::RewardStamp);
    co_await FirstOf(handler->AnimationEventCalledAsObservable("WelcomeBonusSoundEvent02")).With(this);
    SoundManager::Play(SEName::SmallAtari01);
}

void UIWelcomeBonus::OnClickCustomCloseButton() {
    // Keeps a second press from sending a second request.
    if (closeButton()) closeButton()->Disable(true);
    UIWaitForOrderWindow::CreateUI();
    GameConnectionManager::GetWelcomeBonus(
        [self = Ref(this)](const GameResponseParam& answer) { self->ReceiveAnswer(answer); });
}

// A bonus that was not paid is offered again.
void UIWelcomeBonus::ReceiveAnswer(const GameResponseParam& answer) {
    UIWaitForOrderWindow::CloseUI();
    // Logged for a refused bonus as well as for a paid one.
    LaunchLogs::firstLaunchLogParam().connect().Update("welcomeBonus",
                                                       TimeUtil::ToDateTime(TimeUtil::utcTicks()).ToString());
    WhoPlays::set_canSendFirstLaunchFailedLog(false);
    const bool isPaid = answer && !answer.isError();
    if (isPaid) {
        // The new balance comes first, then the hold below takes the same chips out of what is
        // shown.
        GlobalValueManager::SetUserData(answer.result<UserDataParam>());
        Work::flag()->SetFlag(UserFlagID::ID::USER_FLAG_TUT_WELCOME, true);
    }
    // The balance and the flag are kept even if the window has gone. The hold must not be:
    // `OnRemove` would no longer come to release it.
    if (!alive()) return;
    if (isPaid) Work::chip()->RegistActingBuffer(WINDOW_NAME, Chips());
    isPaid ? CollectAsync() : LeaveAsync();
}

Task<void> UIWelcomeBonus::LeaveAsync() {
    return DelayCloseForOutAnimAsync(animator, std::string(AnimationMotionName::WelcomeBonusOut),
                                     std::string(AnimationStateName::WelcomeBonusOut));
}

Task<void> UIWelcomeBonus::CollectAsync() {
    constexpr float LONGER_THAN_THE_FLIGHT = 0.5F;
    SoundManager::Play(SEName::Collect01);
    UICoinFactoryEffect::CreateUIWorldPos(WINDOW_NAME, collectDuration, rewardChipIconTransform,
                                          chipCenterTransform, headerChipIconTransform, {});
    // With the default times the number runs for 1.7 + 0.5 = 2.2 seconds and the window leaves
    // after 1.7 + 0.8 = 2.5, so the count is over before the way out begins.
    rewardNumber->SetChips(0, collectDuration + LONGER_THAN_THE_FLIGHT);
    co_await RealSeconds(collectDuration + outDelay).With(this);
    co_await LeaveAsync();
}

void UIWelcomeBonus::OnRemove() {
    // Comes here after a failed request too, when nothing was registered under the name.
    if (Work::chip()) Work::chip()->ReleaseActingBuffer(WINDOW_NAME);
    UICommonWindow::OnRemove();
}

}  // namespace Kd521
