/*
 * Sits between the platform's ad service and the game's reward data. Static listeners pass the
 * service's events into subjects, and throttled subscriptions turn these into one finish or one
 * error per ad. A finish is reported to the server, whose answer updates the ad's state and the
 * gems; an error reloads the state instead. PlayingAdId links the show call with the later answer,
 * so it must be set before the ad starts and cleared only when the outcome is dealt with.
 */
#include "reward/AdsServiceManager.h"

#include "core/TimeUtil.h"
#include "data/Work.h"
#include "data/store/WorkGem.h"
#include "engine/Game.h"
#include "engine/device/RewardedAds.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"
#include "reward/UISimpleGemCollectWindow.h"
#include "ui/dialog/UIWaitForOrderWindow.h"
#include "ui/dialog/info/NoticeGameManager.h"

namespace Kestrune::EngineServices {

namespace {

RewardedAds& Service() {
    return *Game::current().devices().ads;
}

}  // namespace

// ---- The service

void AdsServiceManager::OnInitialize() {
    InitializeAd();
    ListenToEnds();
}

// The service may tell of an ad's end more than once. It is listened to anew for each ad, so that one that
// fails at once after another ends, too.
void AdsServiceManager::ListenToEnds() {
    const double once = ThrottoleSeconds::AdsFinishCallbackSuppressedSecond;
    // Drops the subscriptions of the ad before; otherwise one end would be handled twice. New ones
    // also start with a fresh throttle window.
    ends_.End();
    OnAdDidFinishSubject.stream()
        .ThrottleFirst(once)
        .Subscribe([this](bool) { OnAdDidFinish(); })
        .EndWith(ends_);
    OnAdsErrorSubject.stream().ThrottleFirst(once).Subscribe([this](bool) { OnAdsError(); }).EndWith(ends_);
}

// May be called again: once the service is initialized it returns at once.
void AdsServiceManager::InitializeAd() {
    if (!instance() || Service().isInitialized()) return;
    if (!Service().isSupported()) {
        instance()->SendLogOnce(ClientLogCode::ID::ADS_SERVICE_NOT_SUPPORTED, "Ads Unsupported",
                                "Somehow Advertisement is not supportred");
        return;
    }
    // The metadata and the listener are in place before Initialize, so an event that it raises at
    // once finds its receiver.
    InitFamiliesPolicy();
    Service().SetListener({
        .onReady =
            [](const std::string& placement) {
                // The listeners capture nothing and look the manager up anew, since the service
                // may call after the manager is gone.
                if (instance()) instance()->OnAdReadySubject.Emit(placement);
            },
        .onError =
            [](const std::string&) {
                if (instance()) instance()->OnAdsErrorSubject.Emit(true);
            },
        .onEnded =
            [](const std::string&, RewardedAds::Result result) {
                if (!instance()) return;
                // A result other than Finished counts as an error, so an ad that was broken off is
                // not reported to the server for pay.
                const bool isFinished = result == RewardedAds::Result::Finished;
                (isFinished ? instance()->OnAdDidFinishSubject : instance()->OnAdsErrorSubject).Emit(true);
            },
    });
    Service().Initialize(AdsServiceGameId::AndroidGameId, testMode);
}

void AdsServiceManager::InitFamiliesPolicy() {
    Service().SetMetaData("privacy", "mode", "none");
}

// Asks the service directly and keeps no answer of its own. When the placement is not ready, the
// reason goes to the log, except in test mode after a successful start.
bool AdsServiceManager::IsAdReady(const std::string& placement) {
    if (!instance()) return false;
    const bool isInitialized = Service().isInitialized();
    const auto state = Service().StateOf(placement);
    if (isInitialized && state == RewardedAds::State::Ready) return true;
    if (isInitialized && testMode) return false;
    instance()->SendLogOnce(isInitialized ? ClientLogCode::ID::ADS_SERVICE_NOT_READY
                                          : ClientLogCode::ID::ADS_SERVICE_INITIALIZE_FAILED,
                            "Placement State is: ", EnumName(state));
    return false;
}

Stream<std::string> AdsServiceManager::OnAdReadyAsObservable() {
    return instance()->OnAdReadySubject.stream();
}

// One flag serves all codes: after the first log of a manager, later ones are dropped, even those
// with another code.
void AdsServiceManager::SendLogOnce(ClientLogCode::ID code, const char* key, std::string_view value) {
    if (std::exchange(DidSendLog, true)) return;
    JsonConverter log;
    log.Add(key, std::string(value));
    GameConnectionManager::SendClientLog(code, log);
}

// ---- One ad

void AdsServiceManager::ShowRewardedAd(AdsPlacementIds placement) {
    const std::string name(EnumName(placement));
    const auto item = Work::rewardedAdStatus()->GetRewardedAdItem(placement);
    // Without a manager, a known item or a loaded ad, nothing has been changed yet, so leaving
    // here needs no undoing.
    if (!instance() || !item || !Service().IsReady(name)) return;
    item->AdStateReactiveProperty = AdState::WatchingAd;
    instance()->PlayingAdId = placement;  // first: the service may answer within the call
    instance()->ListenToEnds();
    Service().Show(name);
}

// Marks the ad as finished, then blocks input and notices until the server has answered. The
// callback holds a reference to the manager for that time.
void AdsServiceManager::OnAdDidFinish() {
    if (!Work::instance()) return;
    Work::rewardedAdStatus()->AdFinished(PlayingAdId, true);
    UIWaitForOrderWindow::CreateUI();
    NoticeGameManager::set_isEnabled(false);
    GameConnectionManager::FinishRewardedAd(
        std::string(EnumName(PlayingAdId)),
        [self = Ref(this)](const GameResponseParam& answer) { self->OnFinishAnswered(answer); });
}

// Clears the ad in play whether or not the answer holds a result, as the request is over either
// way.
void AdsServiceManager::OnFinishAnswered(const GameResponseParam& answer) {
    PlayingAdId = AdsPlacementIds::None;
    const auto result = answer.result<FinishRewardedAdResponse>();
    if (result) Work::rewardedAdStatus()->SetSpecificRewardedAdInfo(result.rewardedAdParam());
    // The server's count needs the gems, too: the next look at it would take them back.
    if (const UserBalanceParam balance = result ? result.balance() : nullptr)
        Work::gem()->SetServerGem(balance.freeGem(), balance.purchasedGem());
    // Shared by both ways out: handed to the gem window when there are gems to show, else called
    // here, so notices come back in either case.
    const Callback<> resume = [] { NoticeGameManager::set_isEnabled(true); };
    if (result && result.obtainedGem() > 0)
        return UISimpleGemCollectWindow::CreateUI(result.obtainedGem(), resume);
    resume();
    UIWaitForOrderWindow::CloseUI();
    if (!result) Work::rewardedAdStatus()->UpdateAll();  // else the ad would stay "finished"
}

// No pay is asked for. The notices, the overlay and PlayingAdId are reset only in the callback of
// UpdateAll, once the ad states have been renewed.
void AdsServiceManager::OnAdsError() {
    if (!Work::instance()) return;
    Work::rewardedAdStatus()->AdFinished(PlayingAdId, false);
    Work::rewardedAdStatus()->UpdateAll([self = Ref(this)] {
        NoticeGameManager::set_isEnabled(true);
        if (UIWaitForOrderWindow::IsOpen()) UIWaitForOrderWindow::CloseUI();
        self->PlayingAdId = AdsPlacementIds::None;
    });
}

}  // namespace Kestrune::EngineServices
