// The ways to open an account, and what is loaded for the player behind them.
#include "app/SystemMain.h"
#include "app/link/UrlSchemeReceiver.h"
#include "app/scene/LoadProgressBarManager.h"
#include "data/GlobalValueManager.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/config/WorkConfig.h"
#include "data/event/WorkStageEvent.h"
#include "data/gift/GiftLink.h"
#include "data/gift/WorkGift.h"
#include "data/player/WorkUserInfo.h"
#include "data/reward/WorkRewardedAd.h"
#include "data/reward/WorkTimeBonus.h"
#include "data/social/FacebookGameManager.h"
#include "data/social/FacebookLoginManager.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkItem.h"
#include "game/GameMain.h"
#include "net/AsyncNetworkManager.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"
#include "net/ServerErrorWindow.h"
#include "social/FacebookIconManager.h"
#include "store/GamePurchaseManager.h"

namespace Kd384 {
namespace {

// Requests after the login, for the loading bar; a link that has opened the game is one more.
constexpr std::int32_t SP_INIT_CONNECT_COUNT = 6;
// One count each for the user data, stage event, items, time bonuses, gifts and rewarded ads makes
// 6; the gift link makes 7. A request added to StartLoginAsync has to raise both numbers, or the
// bar's maximum no longer fits connectedCount_.
constexpr std::int32_t INIT_CONNECT_COUNT_NEED_GIFT_LINK = 7;

// The timelines of the start, for reports.
GameMainLaunchLogParam Times() {
    return LaunchLogs::loginLogParam().gameMain();
}
FirstLaunchConnectLogParam FirstTimes() {
    return LaunchLogs::firstLaunchLogParam().connect();
}
std::string Now() {
    return TimeUtil::ToDateTime(TimeUtil::utcTicks()).ToString();
}

void AskForRetry(std::string title, std::function<void()> retry) {
    ServerErrorWindow::OpenErrorWindow(
        {.mode = UIErrorWindow::BTN_MODE::ONE,
         .title = std::move(title),
         .text = FacebookLoginManager::FailureText(),
         .firstText = MsgManager::SafeGetText("MSG_ID_GAME_ERROR_RETRY", "Retry"),
         .firstAction = std::move(retry)},
        [] { return static_cast<bool>(GameMain::instance()); });
}

}  // namespace

// ---- The ways to log in

void GameMain::StartLogin(bool isRestart) {
    using enum UserAccountType::ID;
    // NULL_ goes the Facebook way. The two guest types differ only in the account operation handed
    // on, so a change to the guest path touches both.
    switch (SystemMain::accountType()) {
        case NULL_:
        case FB_ACCOUNT:
            return InitSystemFBAccount(isRestart);
        case NEW_GUEST_ACCOUNT:
            return InitSystemGuestAccount(isRestart, &UserAccountWork::CreateGuestAccount);
        case EXISTING_GUEST_ACCOUNT:
            return InitSystemGuestAccount(isRestart, &UserAccountWork::LoginGuestAccount);
        case APPLE_ACCOUNT:
            return InitSystemAppleAccount(isRestart);
    }
}

// Work is created here, and OpenAccount reaches the account through it, so each way of logging in
// calls this first. A guest has no social login to time, so those report entries get NO_NEED
// instead of a time.
void GameMain::InitSystemCommon() {
    Work::Create();
    SystemPurchaseManager::Create();
    GamePurchaseManager::Create();
    FacebookIconManager::InitGuestIcon();
    if (!SystemMain::IsGuestPlay()) return;
    FacebookAPIInitLogParam social = LaunchLogs::loginLogParam().facebookAPI();
    social.loginTime().set_message(LoginLogParam::NO_NEED);
    social.set_businessTokenGetTime(LoginLogParam::NO_NEED);
    social.set_currencyGetTime(LoginLogParam::NO_NEED);
    social.set_appInfoGetTime(LoginLogParam::NO_NEED);
}

void GameMain::InitSystemFBAccount(bool isRestart) {
    InitSystemCommon();
    // Only after the social login succeeds are the master data and the account started, as two
    // routines. A retry begins again at InitSystemCommon, not just at the login.
    LoginFacebook([this, isRestart] { SetupAccountPlay({InitDataManager(isRestart), LoginMyAccount()}); },
                  [this, isRestart] { InitSystemFBAccount(isRestart); });
}

void GameMain::InitSystemGuestAccount(bool isRestart, LoginOperation login) {
    InitSystemCommon();
    InitFacebook(
        [this, isRestart, login] { SetupAccountPlay({LoginGuestAccountEnumerator(isRestart, login)}); },
        [this, isRestart, login] { InitSystemGuestAccount(isRestart, login); });
}

// The account comes before the social network here, the reverse of the other ways: only the
// server's answer tells whether a Facebook login is needed. The routine calls
// OnLoginWithAppleUserID once OpenAccount has that answer.
void GameMain::InitSystemAppleAccount(bool isReset) {
    InitSystemCommon();
    StartRoutine(LoginAppleAccountEnumerator(isReset));
}

// By now the server has said what kind of account it is.
void GameMain::OnLoginWithAppleUserID(bool isReset) {
    const auto connect =
        SystemMain::IsFacebookAccountPlay() ? &GameMain::LoginFacebook : &GameMain::InitFacebook;
    // No account routine is handed on, as the account is already open. For the same reason the
    // retry repeats only this connection; going back to InitSystemAppleAccount would log in a
    // second time.
    connect([this, isReset] { SetupAccountPlay({InitDataManager(isReset)}); },
            [this, isReset] { OnLoginWithAppleUserID(isReset); });
}

// ---- The social network. It also says where the master data are: without that, nothing could go on.

void GameMain::LoginFacebook(const Action& onSuccess, const Action& retry) {
    // Copies `retry`, since the references passed in may be gone by the time the callbacks run. A
    // login that succeeds without the icon domain still counts as failed and leads to the same
    // retry window.
    const auto fail = [retry] { OnFailedFacebookLogin(retry); };
    FacebookLoginManager::Login(
        [=] { FacebookGameManager::isShareIconDomainComplete() ? onSuccess() : fail(); }, fail);
}

void GameMain::InitFacebook(const Action& onSuccess, const Action& retry) {
    const auto fail = [retry] { OnFailedFacebookInit(retry); };
    FacebookGameManager::Init(
        [=] { FacebookGameManager::isShareIconDomainComplete() ? onSuccess() : fail(); }, fail);
}

void GameMain::OnFailedFacebookLogin(Action retry) {
    AskForRetry(FacebookLoginManager::FailureTitle(), std::move(retry));
}
void GameMain::OnFailedFacebookInit(Action retry) {
    AskForRetry(ServerErrorWindow::ConnectionTitle(), std::move(retry));
}

// ---- What each way starts

void GameMain::SetupAccountPlay(std::initializer_list<Routine> login) {
    // Reached only once the social network has answered. The routines started below overlap, and
    // the steps put them in order: LoadConfig waits for ACCOUNT_LOGIN, LoadUserData for
    // ACCOUNT_LOGIN and WORK. For an Apple account ACCOUNT_LOGIN is complete already.
    CompleteSubStep(SUB_STEP::FB_LOGIN);
    SetupWork();
    for (const Routine& routine : login) StartRoutine(routine);
    StartRoutine(LoadConfig());
    StartRoutine(LoadUserData());
    CompleteSubStep(SUB_STEP::SYSTEM);
}

Routine GameMain::LoginGuestAccountEnumerator(bool isRestart, LoginOperation login) {
    // Guests do not go through InitDataManager, so this time is set here and the login adds 1 to
    // connectedCount_, where the other accounts add 2. The master data wait for the login, as both
    // are in one routine.
    Times().set_facebookLoginCheckTime(Now());
    co_await OpenAccount(login, &GameMain::OnFailedFacebookInit);
    CompleteSubStep(SUB_STEP::ACCOUNT_LOGIN);
    co_await SetupJsonDataCoroutine(isRestart, SystemMain::needClearJsonCache());
}

Routine GameMain::LoginMyAccount() {
    co_await OpenAccount(&UserAccountWork::Login, &GameMain::OnFailedFacebookLogin);
    Work::chip()->SetChip(1'000'000, 0);  // until the player's own are known
    CompleteSubStep(SUB_STEP::ACCOUNT_LOGIN);
}

Routine GameMain::LoginAppleAccountEnumerator(bool isReset) {
    co_await OpenAccount(&UserAccountWork::LoginWithAppleUserID, &GameMain::OnFailedFacebookInit);
    Work::chip()->SetChip(1'000'000, 0);
    CompleteSubStep(SUB_STEP::ACCOUNT_LOGIN);
    OnLoginWithAppleUserID(isReset);
}

// Tries to open the account as often as the player wants.
Routine GameMain::OpenAccount(LoginOperation login, void (*onFailure)(Action retry)) {
    // `login` points to a member function of UserAccountWork, so one loop serves all four account
    // operations. The start is taken before the loop and the end after it, so the reported time
    // includes failed tries and the wait for the player.
    Times().torvaneLogin().set_start(TimeUtil::utcTicks());
    while (!Work::account()->isLoginComplete()) {
        (Work::account().get()->*login)();
        co_await Until([] { return !Work::account()->onLogin(); });
        if (Work::account()->isLoginComplete()) break;
        // Each failure gets its own flag, shared by the retry action and this routine, because the
        // action may run long after onFailure has returned. Setting it only lets the loop try
        // again; nothing set up before is repeated.
        const auto isRetried = std::make_shared<bool>(false);
        onFailure([isRetried] { *isRetried = true; });
        co_await Until([isRetried] { return *isRetried; });
    }
    Times().torvaneLogin().set_end(TimeUtil::utcTicks());
    FirstTimes().set_createAccount(Now());
    // Counted once, however many tries were needed, because the bar of a restart expects exactly 1
    // for the login.
    ++connectedCount_;
}

Routine GameMain::InitDataManager(bool isRestart) {
    if (!SystemMain::isSignInWithApple()) co_await Until(&FacebookGameManager::isSetupComplete);
    Times().set_facebookLoginCheckTime(Now());
    ++connectedCount_;
    CompleteSubStep(SUB_STEP::FB_LOGIN);
    co_await SetupJsonDataCoroutine(isRestart, SystemMain::needClearJsonCache());
}

// ---- The player's settings and state

Routine GameMain::LoadConfig() {
    co_await WaitUntilCompleted(SUB_STEP::ACCOUNT_LOGIN);
    Times().config().set_start(TimeUtil::utcTicks());
    GameConnectionManager::GetConfig(UserAccountWork::GetFacebookInfo(), [this](GameResponseParam answer) {
        Times().config().set_end(TimeUtil::utcTicks());
        FirstTimes().set_config(Now());
        // A missing config does not stop the start: the step completes all the same, and Init is
        // simply not called. AskForUserData, by contrast, does not go on without an answer.
        if (const auto config = answer.result<UserConfigParam>()) Work::config()->Init(config);
        CompleteSubStep(SUB_STEP::USER_CONFIG);
    });
}

void GameMain::SetupWork() {
    Times().workSetUpTime().set_start(TimeUtil::utcTicks());
    StartRoutine(Work::InitByData([this] {
        Times().workSetUpTime().set_end(TimeUtil::utcTicks());
        CompleteSubStep(SUB_STEP::WORK);
    }));
}

Routine GameMain::LoadUserData() {
    co_await WaitUntilCompleted(SUB_STEP::ACCOUNT_LOGIN);
    co_await WaitUntilCompleted(SUB_STEP::WORK);
    co_await Until(&LoadingProgressBar::IsCompleted);
    // At a first start the count begins again at 0 here, which leaves the login out. On a restart
    // RestartSystemCommon has already set a maximum that includes the login, so a reset at this
    // point would lose steps already counted.
    if (!SystemMain::isRestart()) SetupConnectCount(GetInitConnectCount());
    AskForUserData();
}

// Without an answer the game would show a new player, who owns nothing.
void GameMain::AskForUserData() {
    Times().userData().myData().set_start(TimeUtil::utcTicks());
    GameConnectionManager::GetMyData([this](GameResponseParam answer) {
        userData_ = answer.result<UserDataParam>();
        // A failed try adds nothing to connectedCount_ and starts none of the later requests. The
        // retry sets a new start time, so the report shows only the last try.
        if (!userData_)
            return ServerErrorWindow::OpenErrorWindow(
                GameRequestCode::ID::GET_MY_DATA, nullptr, [] { GameMain::instance()->AskForUserData(); },
                [] { return static_cast<bool>(GameMain::instance()); });
        Times().userData().myData().set_end(TimeUtil::utcTicks());
        FirstTimes().set_myData(Now());
        ++connectedCount_;
        GlobalValueManager::SetUserData(userData_);
        StartLoginAsync();
    });
}

std::int32_t GameMain::GetInitConnectCount() {
    return UrlSchemeReceiver::OpenFromUrlScheme() ? INIT_CONNECT_COUNT_NEED_GIFT_LINK : SP_INIT_CONNECT_COUNT;
}

void GameMain::SetupConnectCount(std::int32_t max) {
    connectedCount_ = 0;
    LoadProgressBarManager::Setup(max, [this] { return connectedCount_; });
}

// ---- The requests after the login, one after another

Task<void> GameMain::StartLoginAsync() {
    const LoadUserDataLogParam times = Times().userData();
    const auto stampBoth = [](NanoTermLogParam step) {
        step.set_start(TimeUtil::utcTicks());
        step.set_end(TimeUtil::utcTicks());
    };
    // Each co_await holds back the next request until this one has ended, so the order written
    // here is the order of sending. The lambdas put each answer into its part of Work.
    co_await SendLoginRequestAsync(NewObject<ApiGetCurrentStageEventRequest>(
        [](CurrentStageEventResponceParam answer) { Work::stageEvent()->SetCurrentStageEvent(answer); }));
    // Reports expect times for these two requests, which the game does not send.
    stampBoth(times.specialGift());
    stampBoth(times.chipsFriend());
    FirstTimes().set_specialGift(Now());
    FirstTimes().set_chipsFriend(Now());
    times.stageMissionProgress().set_start(TimeUtil::utcTicks());

    co_await SendLoginRequestAsync(NewObject<ApiGetUserItemRequest>(
        [](GetUserItemListResponse answer) { Work::item()->SetUserItemList(answer); }));
    co_await SendLoginRequestAsync(NewObject<ApiGetUserTimeBonusListRequest>(
        [](GetUserTimeBonusListResponse answer) { Work::timeBonus()->SetTimeBonusList(answer); }));
    co_await SendLoginRequestAsync(
        NewObject<ApiGetGiftRequest>([](ReceivedGifts answer) { Work::gift()->SetReceivedGift(answer); }));
    times.exchangePrize().set_start(TimeUtil::utcTicks());
    co_await SendLoginRequestAsync(
        NewObject<ApiGetRewardedAdInfoRequest>([](GetRewardedAdInfoResponse answer) {
            // An empty answer leaves the ad data as they were instead of replacing them.
            if (answer && !answer.isEmpty())
                Work::rewardedAdStatus()->SetAllRewardedAdInfo(answer.rewardedAdParam());
        }));

    // Has to be the same condition as in GetInitConnectCount, which makes room for this request in
    // the bar's maximum.
    if (UrlSchemeReceiver::OpenFromUrlScheme()) {
        co_await SendLoginRequestAsync(
            NewObject<ApiGetGiftLinkItemRequest>(UrlSchemeReceiver::CreateParam(false)));
    }
    times.stageMissionProgress().set_end(TimeUtil::utcTicks());
    FirstTimes().set_stageMissionProgress(Now());
    CompleteSubStep(SUB_STEP::USER_DATA);
}

// A request that is given up counts as well: the player has been told, and the game can go on without it.
Task<void> GameMain::SendLoginRequestAsync(Ref<ApiRequestBase> request) {
    const std::string name = GameRequestCode::ID_TO_NAME(request->GetRequestCode());
    auto time = Times().userData().Get<NanoTermLogParam>(name);  // null for requests that reports do not know
    if (time) time.set_start(TimeUtil::utcTicks());
    co_await AsyncNetworkManager::SendRequestAsync(request);
    if (time) time.set_end(TimeUtil::utcTicks());
    FirstTimes().Update(name, Now());
    ++connectedCount_;
}

}  // namespace Kd384
