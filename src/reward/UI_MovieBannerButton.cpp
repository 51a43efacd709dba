/*
 * Offers a rewarded ad through a banner that flies while an ad is ready and sleeps otherwise.
 * `OnStart` picks the placement and subscribes to the ad service and to the state of its item;
 * both lead to `SetButtonState`, which alone decides between awake and asleep. `ShowTimes` only
 * writes the countdown text. A click refreshes the ad status first, and `OpenOffer` then opens the
 * confirmation, with game notices switched off during both steps.
 */
#include "reward/UI_MovieBannerButton.h"

#include "core/TimeUtil.h"
#include "data/Work.h"
#include "data/slot/WorkSlot.h"
#include "engine/FieldReader.h"
#include "reward/AdsServiceManager.h"
#include "reward/UIMovieConfirmWindow.h"
#include "ui/dialog/UIWaitForOrderWindow.h"
#include "ui/dialog/info/NoticeGameManager.h"
#include "ui/widget/motion/AnimatorExtension.h"
#include "ui/window/BoardManager.h"
#include "ui/window/ControlManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UI_MovieBannerButton)

using Kestrune::EngineServices::AdsServiceManager;

void UI_MovieBannerButton::OnStart() {
    if (!Work::instance() || !AdsServiceManager::instance()) return object().SetActive(false);
    // Must come before anything that calls `AdId()`, which is the name of this value.
    AdPlacementId =
        AdPlacedScene == AdPlace::Lobby ? AdsPlacementIds::RewardedAd001 : AdsPlacementIds::RewardedAd002;
    uiAdButton->SetDeleTriggerEvent({this, &UI_MovieBannerButton::OnClickAd});
    if (ControlManager::instance()) ControlManager::instance()->AddButton(uiAdButton);
    if (!AdsServiceManager::IsAdReady(AdId())) AdsServiceManager::InitializeAd();
    // The next ad takes its time after each film: without its notice no countdown would be shown.
    AdsServiceManager::OnAdReadyAsObservable()
        .Subscribe([this](const std::string& placement) {
            // The notice also carries other placements, which are no concern of this banner.
            if (placement == AdId()) SetButtonState(false);
        })
        .EndWith(*this);
    const auto item = Work::rewardedAdStatus()->GetRewardedAdItem(AdPlacementId);
    item->AdStateReactiveProperty.Subscribe([this](AdState) { SetButtonState(false); }).EndWith(*this);
    ShowTimes(item);
    // `self` is a parameter and not a capture: parameters are copied into the coroutine, while the
    // lambda object with its captures is gone before the frame has passed.
    StartRoutine([](Ref<UI_MovieBannerButton> self) -> Routine {
        co_await NextFrame();
        self->SetButtonState(true);
    }(this));
}

void UI_MovieBannerButton::ShowTimes(const Ref<WorkRewardedAdItem>& item) {
    item->NewAvailableTime
        .Subscribe([this, item](std::int64_t seconds) {
            const AdState state = item->AdStateReactiveProperty;
            // `RemainCount` keeps the two countdowns apart. After a film, in `AdDidFinish`, 2
            // views left give the short wait here, and 0 left give the time to the reset below.
            if ((state == AdState::CoolDown || state == AdState::AdDidFinish) && item->RemainCount > 0)
                TimerLabel->SetText(TimeUtil::ToStringTimeSpanMS(seconds));
        })
        .EndWith(*this);
    item->NextCountResetTime
        .Subscribe([this, item](std::int64_t seconds) {
            const AdState state = item->AdStateReactiveProperty;
            if ((state == AdState::ReachedLimit || state == AdState::AdDidFinish) && item->RemainCount == 0)
                TimerLabel->SetText(TimeUtil::ToStringTimeSpanHMFormat(seconds));
        })
        .EndWith(*this);
}

// ---- Awake or asleep

void UI_MovieBannerButton::SetButtonState(bool isFirstTime) {
    // An animator keeps a trigger until a transition uses it, so one left from an earlier state
    // could still fire after the new one.
    ResetAllTriggers(PositionAnimator);
    ResetAllTriggers(WingAnimator);
    // The service's word comes before the item's state: even a `Ready` item sleeps without a
    // loaded ad, and the timer label stays as it is.
    if (!AdsServiceManager::IsAdReady(AdId())) return Sleep({});
    switch (Work::rewardedAdStatus()->GetRewardedAdItem(AdPlacementId)->AdStateReactiveProperty) {
        case AdState::Ready:
            uiAdButton->Enable();
            uiAdButton->object().SetActive(true);
            TimerLabel->object().SetActive(false);
            return SetAnimatorTrigger(isFirstTime ? ToFlyState : ToGetupState);
        case AdState::CoolDown:
        case AdState::ReachedLimit:
            return Sleep(true);
        // Also covers `AdDidFinish`: the text may be written then, but the label is hidden.
        default:
            return Sleep(false);
    }
}

void UI_MovieBannerButton::Sleep(std::optional<bool> showsTimer) {
    uiAdButton->Disable(true);
    uiAdButton->object().SetActive(false);
    if (showsTimer) TimerLabel->object().SetActive(*showsTimer);
    SetAnimatorTrigger(ToSleepState);
}

void UI_MovieBannerButton::SetAnimatorTrigger(const char* trigger) {
    for (const auto& animator : {PositionAnimator, WingAnimator}) {
        if (animator) animator->SetTrigger(trigger);
    }
}

// ---- The offer

void UI_MovieBannerButton::OnClickAd() {
    Work::slot()->ProhibitSlotButton();
    UIWaitForOrderWindow::CreateUI();
    NoticeGameManager::set_isEnabled(false);
    Work::rewardedAdStatus()->UpdateAll({this, &UI_MovieBannerButton::OpenOffer});
}

void UI_MovieBannerButton::OpenOffer() {
    // Undone before the `alive` check, or a banner that has gone would leave the notices off and
    // the waiting window open.
    NoticeGameManager::set_isEnabled(true);
    UIWaitForOrderWindow::CloseUI();
    if (!alive()) return;
    UIMovieConfirmWindow::CreateUI(AdPlacementId);
    StartRoutine(CheckStart());
}

// Looks once a frame whether the confirmation has closed, and keeps the notices off until then.
Routine UI_MovieBannerButton::CheckStart() {
    NoticeGameManager::set_isEnabled(false);
    while (!BoardManager::IsClose(UIMovieConfirmWindow::WINDOW_NAME)) co_await NextFrame();
    NoticeGameManager::set_isEnabled(true);
}

}  // namespace Kd521
