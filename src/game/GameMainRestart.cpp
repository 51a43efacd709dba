// A restart: back to a clean state without ending the program, with a new login or with the present one.
#include "app/SystemMain.h"
#include "app/scene/LoadProgressBarManager.h"
#include "data/Work.h"
#include "data/event/ScheduleWork.h"
#include "data/info/WorkLobbyInfoWindow.h"
#include "data/store/WorkExpVip.h"
#include "game/GameMain.h"

namespace Kd384 {
namespace {

// What the loading bar counts beside the requests after the login.
constexpr std::int32_t CONNECT_COUNT_FOR_GUEST_ACCOUNT = 1;     // the login
constexpr std::int32_t CONNECT_COUNT_FOR_FACEBOOK_ACCOUNT = 2;  // the login and the social network

}  // namespace

Task<void> GameMain::ResetupAsync() {
    if (SystemMain::needReLogin()) {
        ResetupSystemWithLogin();
        co_await Until([this] { return IsAllCompleted(); });
    } else {
        co_await RestartSystemNoLoginAsync();
    }
    co_await LoadProgressBarManager::WaitUntilCompleted();
    Work::expVip()->ReleaseFirstVipToLevel();  // a rank that the player had before is no news
    NextPhase();
}

void GameMain::ResetupSystemWithLogin() {
    using enum UserAccountType::ID;
    const UserAccountType::ID type = SystemMain::accountType();
    const bool isGuest = type == NEW_GUEST_ACCOUNT || type == EXISTING_GUEST_ACCOUNT;
    RestartSystemCommon(isGuest ? CONNECT_COUNT_FOR_GUEST_ACCOUNT : CONNECT_COUNT_FOR_FACEBOOK_ACCOUNT);
    StartLogin(true);
}

Task<void> GameMain::RestartSystemNoLoginAsync() {
    const Ref<UserAccountWork> account = NewObject<UserAccountWork>(*Work::account());
    // Only a login brings these.
    const ScheduleWork::ScheduleMap schedules = Work::schedule()->schedules();
    const auto sales = Work::lobbyInfo()->saleManager();
    RestartSystemCommon(0);
    InitSystemCommon();
    Work::set_account(account);
    Work::schedule()->set_schedules(schedules);
    Work::lobbyInfo()->saleManager() = sales;

    SetupWork();
    StartRoutine(LoadConfig());
    StartRoutine(LoadUserData());
    CompleteSubStep(SUB_STEP::FB_LOGIN);
    CompleteSubStep(SUB_STEP::ACCOUNT_LOGIN);
    CompleteSubStep(SUB_STEP::SYSTEM);
    co_await WaitUntilCompleted(SUB_STEP::USER_DATA);
    co_await LoadProgressBarManager::WaitUntilCompleted();
    co_await SetupJsonDataCoroutine(true, SystemMain::needClearJsonCache());
    co_await Until([this] { return IsAllCompleted(); });
}

void GameMain::RestartSystemCommon(std::int32_t loginConnectCount) {
    dicSetupFlag_.fill(false);
    userData_ = nullptr;
    SetupConnectCount(GetInitConnectCount() + loginConnectCount);
    Work::Destroy();
    CompleteSubStep(SUB_STEP::SYSTEM);
}

}  // namespace Kd384
