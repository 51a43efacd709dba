/*
 * Counts down two times for each place that offers ads, the wait for the next ad and the time
 * until the count is renewed, and derives the place's state from them. Server answers set the
 * counts and start both timers, which then advance with each frame. When a time reaches zero, its
 * subscriber judges the state anew or resets the place. Time that the frames miss, in sleep or
 * while hidden, is made up by starting the timers again with less. Init has to create the places
 * first, as information for an unknown one is dropped.
 */
#include "data/reward/WorkRewardedAd.h"

#include "core/CommonMessageID.h"
#include "core/TimeUtil.h"
#include "data/MsgManager.h"
#include "engine/Game.h"
#include "engine/device/RewardedAds.h"
#include "net/ExceptionLog.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"
#include "net/ServerErrorWindow.h"

namespace Kd521 {

namespace {

// Whole seconds from now, one short.
std::int64_t SecondsUntil(std::int64_t unixTime) {
    const std::int64_t ticks = TimeUtil::ToDateTime100Nano(unixTime) - TimeUtil::utcTicks();
    // A moment in the past gives 0. One less than a second away gives -1, which also means no
    // wait.
    return ticks > 0 ? TimeUtil::ToSecond(ticks) - 1 : 0;
}

}  // namespace

// ---- One place that offers ads

WorkRewardedAdItem::WorkRewardedAdItem() {
    WatchEachFrame(*this, [this] {
        // The leap of the device's clock is compared with unscaled time, because that clock
        // ignores the game's time scale; the timers below follow game time.
        MakeUpForSleep(World::current().clock().unscaledDeltaTime());
        const double passed = World::current().clock().deltaTime();
        newAvailableTimer_.Advance(passed);
        nextCountResetTimer_.Advance(passed);
    });
    if (Game::exists()) {
        Game::current()
            .shownChanged()
            .Subscribe([this](bool isShown) { OnShownChanged(isShown); })
            .EndWith(*this);
    }
    NewAvailableTime.Subscribe([this](std::int64_t left) {
        if (left <= 0) JudgeAdState();
    });
    NextCountResetTime.Subscribe([this](std::int64_t left) {
        if (left <= 0) Reset();
    });
}

void WorkRewardedAdItem::CountDownTimer::Start(std::int64_t seconds) {
    left = 0;
    time = seconds;
    left = seconds;
    // Start(9) shows 9 and then 8 within the same call; the next second goes after a full second
    // of waiting. With 0 or less, Advance returns at once and `time` keeps the value given.
    waited = 1;  // the first second goes at once
    Advance(0);
}

void WorkRewardedAdItem::CountDownTimer::Advance(double seconds) {
    // Ten frames of 0.1 add up to slightly less than 1, and without this margin the second would
    // go a frame late.
    constexpr double ROUNDING = 1e-6;
    if (left <= 0) return;
    waited += seconds;
    if (waited < 1 - ROUNDING) return;
    // One call takes off one second at most, and the rest is kept: after 2.5 seconds, 1.5 remain
    // for the following frames.
    waited -= 1;
    --left;
    time = time - 1;
}

void WorkRewardedAdItem::SetRewardedAdInfo(const RewardedAdParam& info) {
    // The counts come before the timers: a timer without a wait can lead to Reset, which fills
    // RemainCount from MaxCount.
    MaxCount = info.maxCount();
    RemainCount = info.remainCount();
    newAvailableTimer_.Start(SecondsUntil(info.newAvailableTime()));
    nextCountResetTimer_.Start(SecondsUntil(info.nextCountResetTime()));
    // A wait above zero does not make the subscribers judge the state, so it is done here.
    JudgeAdState();
}

void WorkRewardedAdItem::AdDidFinish() {
    AdStateReactiveProperty = AdState::AdDidFinish;
    RemainCount = RemainCount - 1;
    // As this is above zero, the subscriber does not judge the state, and AdDidFinish stays in
    // place.
    NewAvailableTime = CooldownTime;
}

void WorkRewardedAdItem::Reset() {
    RemainCount = MaxCount;
    NewAvailableTime = 0;
    JudgeAdState();
}

void WorkRewardedAdItem::JudgeAdState() {
    const bool isInitialized = Game::exists() && Game::current().devices().ads->isInitialized();
    // The order matters: with no ads left and a wait still running, the state is ReachedLimit, not
    // CoolDown. Judging also ends WatchingAd and AdDidFinish.
    AdStateReactiveProperty = !isInitialized         ? AdState::NotInitialized
                              : RemainCount < 1      ? AdState::ReachedLimit
                              : NewAvailableTime > 0 ? AdState::CoolDown
                                                     : AdState::Ready;
}

// The game is not told when the device sleeps: only a leap of the clock between two frames shows it.
void WorkRewardedAdItem::MakeUpForSleep(double passed) {
    constexpr std::int64_t TOO_LONG = 5;  // seconds between two frames
    const std::int64_t now = TimeUtil::unixTime(), before = std::exchange(lastFrameTime_, now);
    const std::int64_t slept = (now - before) / TimeUtil::MSEC_SECOND - static_cast<std::int64_t>(passed);
    // The first frame has nothing to compare with. Small gaps are left alone, and so is a clock
    // that was set back, which gives a negative value. If the clock leaps 65 seconds in a frame of
    // 0.3, slept is 65, and a wait of 100 starts again at 35.
    if (before == 0 || slept < TOO_LONG) return;
    newAvailableTimer_.Start(NewAvailableTime - slept);
    nextCountResetTimer_.Start(NextCountResetTime - slept);
}

// The countdowns stand still while the game is hidden, and catch up when it returns.
void WorkRewardedAdItem::OnShownChanged(bool isShown) {
    const AdState state = AdStateReactiveProperty;
    const bool isCounting = state == AdState::CoolDown || state == AdState::ReachedLimit;
    const std::int64_t now = TimeUtil::unixTime();
    if (!isShown) {
        AppNonFocusTime = isCounting ? now : 0;
        return;
    }
    // Otherwise the next frame would take the hidden time for sleep and subtract it a second time.
    lastFrameTime_ = now;
    // Clearing the time keeps a repeated shown event from subtracting the same span again.
    const std::int64_t since = std::exchange(AppNonFocusTime, 0);
    const std::int64_t elapsed = (now - since) / TimeUtil::MSEC_SECOND;
    if (!isCounting || since <= 0 || elapsed <= 0) return;
    // Hidden for 30 seconds with 100 left, the wait starts again at 70.
    newAvailableTimer_.Start(NewAvailableTime - elapsed);
    nextCountResetTimer_.Start(NextCountResetTime - elapsed);
}

// ---- All places

void WorkRewardedAd::Init() {
    for (const AdsPlacementIds placement : {AdsPlacementIds::RewardedAd001, AdsPlacementIds::RewardedAd002}) {
        // A place that already exists is kept, together with the subscribers to its values.
        RewardedAdDictionary.try_emplace(placement, NewObject<WorkRewardedAdItem>());
    }
}

void WorkRewardedAd::UpdateAll(Callback<> callback) {
    GameConnectionManager::GetRewardedAdInfo(
        [work = Ref(this), callback = std::move(callback)](const GameResponseParam& answer) {
            // An answer without this information leaves the places as they were.
            if (const auto info = answer.result<GetRewardedAdInfoResponse>())
                work->SetAllRewardedAdInfo(info.rewardedAdParam());
            callback();
        });
}

void WorkRewardedAd::SetAllRewardedAdInfo(const JsonList<RewardedAdParam>& places) {
    if (!places) return;
    for (const RewardedAdParam info : places) SetSpecificRewardedAdInfo(info);
}

void WorkRewardedAd::SetSpecificRewardedAdInfo(const RewardedAdParam& info) {
    if (!info || info.isEmpty()) return;
    if (const auto item = GetRewardedAdItem(info.rewardID())) item->SetRewardedAdInfo(info);
}

Ref<WorkRewardedAdItem> WorkRewardedAd::GetRewardedAdItem(AdsPlacementIds placement) const {
    const auto item = RewardedAdDictionary.find(placement);
    return item == RewardedAdDictionary.end() ? nullptr : item->second;
}

void WorkRewardedAd::AdFinished(AdsPlacementIds placement, bool didFinish) {
    const auto item = GetRewardedAdItem(placement);
    if (!item) return;
    // Changing the state can run subscribers; what they throw is logged and shown to the player
    // here instead of reaching the caller.
    try {
        didFinish ? item->AdDidFinish() : item->AdNotFinished();
    } catch (const std::exception& error) {
        ExceptionLogSender::SendExceptionLogIfNeeded(std::string(error.what()) + "WorkRewardedAd.AdFinished",
                                                     "");
        DisplayErrorWindow();
    }
}

void WorkRewardedAd::ResetAll() {
    for (const auto& [placement, item] : RewardedAdDictionary) item->Reset();
}

void WorkRewardedAd::DisplayErrorWindow() {
    UIErrorWindow::CreateUIOneButton(true, ServerErrorWindow::ErrorTitle(),
                                     ServerErrorWindow::ErrorText("2007"),
                                     MsgManager::GetText(CommonMessageID::ButtonOK), {});
}

}  // namespace Kd521
