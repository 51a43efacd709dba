/*
 * Opens the player's account and takes in what the server sends with it. A login gathers a guest's
 * tokens in tokensToTry_, sends them one at a time and hands the deciding answer to a receiver,
 * which finishes the login or turns to a new account. On success both ways pass through SetBonuses
 * before loginStatus_ becomes COMPLETE; the same status keeps Login and NewAccount from starting
 * twice. Later, CreateUserLoginApi asks for a new day's bonuses once CanUpdateLoginBonus allows
 * it, and its answer goes through the same bonus setters.
 */
#include "data/player/UserAccountWork.h"

#include "core/Culture.h"
#include "core/LangType.h"
#include "core/TimeUtil.h"
#include "data/Work.h"
#include "data/event/ScheduleWork.h"
#include "data/gift/WorkGift.h"
#include "data/info/WorkLobbyInfoWindow.h"
#include "data/lobby/RododiviDataManager.h"
#include "data/mission/WorkDailyMission.h"
#include "data/mission/WorkTutorial.h"
#include "data/player/LocalDataManager.h"
#include "data/player/WhoPlays.h"
#include "data/player/WorkSystem.h"
#include "data/player/WorkUserInfo.h"
#include "data/social/FacebookManager.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkExpVip.h"
#include "data/store/WorkGem.h"
#include "data/store/WorkVipPoint.h"
#include "net/FirebaseInitializer.h"
#include "net/GameConnectionManager.h"
#include "net/GameNetConfig.h"
#include "net/GameResponseParam.h"

namespace Kd521 {

namespace {

// The windows that release the held-back bonuses when the player collects them.
constexpr const char* LOGIN_BONUS_WINDOW = "VipLoginBonus";
constexpr const char* CONSECUTIVE_LOGIN_BONUS_WINDOW = "ConsecutiveLoginBonusWindow";
constexpr const char* BONUS_WINDOWS[] = {LOGIN_BONUS_WINDOW, CONSECUTIVE_LOGIN_BONUS_WINDOW};

// No record, an empty one, or one that marks no change of date counts as the same day, and the two
// bonus setters then change nothing.
bool IsNewDay(const LoginBonusDataParam& bonus) {
    return bonus && !bonus.isEmpty() && bonus.isChangeDate();
}

// The window's name is the key: the release functions pass the same names from BONUS_WINDOWS, so
// amounts registered under another name would not be reached by them.
void HoldBack(const LoginBonusDataParam& bonus, const char* window) {
    Work::chip()->RegistActingBuffer(window, bonus.totalChip());
    Work::gem()->RegistActingBuffer(window, bonus.totalGem());
    Work::vipPoint()->RegistActingBuffer(window, bonus.totalVip());
}

void SetIfNotEmpty(std::string& value, const std::string& given) {
    if (!given.empty()) value = given;
}

}  // namespace

// nextValidUpdate100NanoTicks_ is not taken over and starts at 0, so once the tutorial rule no
// longer applies, CanUpdateLoginBonus goes by isDailyFirstLogin until a date is set.
UserAccountWork::UserAccountWork(const UserAccountWork& other)
    : userID_(other.userID_),
      searchID_(other.searchID_),
      terminalID_(other.terminalID_),
      connectID_(other.connectID_),
      encryptKey_(other.encryptKey_),
      lastPlayed_(other.lastPlayed_),
      bonuses_(other.bonuses_),
      loginBonus_(other.loginBonus_),
      stageAtLogin_(other.stageAtLogin_),
      loginStatus_(other.loginStatus_) {}

bool UserAccountWork::onLogin() const {
    using enum LoginStatus;
    return loginStatus_ == START || loginStatus_ == CREATE_ACCOUNT || loginStatus_ == TRANSFER;
}

FacebookInfoParam UserAccountWork::GetFacebookInfo() {
    FacebookInfoParam info;
    info.set_id(FacebookManager::facebookID());
    info.set_token(FacebookManager::accessToken());
    info.set_bToken(FacebookManager::businessToken());
    if (!FacebookManager::userName().empty()) info.Add("name", FacebookManager::userName());
    if (!WhoPlays::appleUserID().empty()) info.set_appleUserID(WhoPlays::appleUserID());
    // A guest's token comes from the local data here; TryLogin overwrites it with the one that it
    // is trying.
    if (WhoPlays::IsGuestPlay())
        info.set_guestUserToken(LocalDataManager::GetLocalDataParam().guestUserToken());
    return info;
}

// ---- A new account

void UserAccountWork::CreateGuestAccount() {
    // NewAccount returns at once while onLogin() is true, so a status left from an earlier attempt
    // is reset first.
    loginStatus_ = LoginStatus::NOP;
    NewAccount();
}

void UserAccountWork::NewAccount() {
    if (onLogin()) return;
    // Another run of the game on this device may have created an account meanwhile.
    if (WhoPlays::IsGuestPlay() && LocalDataManager::FindGuestAccounts()) return LoginGuestAccount();
    loginStatus_ = LoginStatus::CREATE_ACCOUNT;
    Work::system()->set_isDailyFirstLogin(true);

    CreateAccountParam param;
    param.set_lang(LangType::LOCALE_TO_IDX(DeviceCulture().language));
    if (!WhoPlays::appleUserID().empty()) param.set_appleUserID(WhoPlays::appleUserID());
    const auto onAnswer = [self = Ref(this)](GameResponseParam answer) {
        const auto account = answer.result<NewGameResponse>();
        // An answer without a userID is a failure as well. The ids are written only after this
        // check, so they stay as they were.
        if (account && account.ContainsKey("userID"))
            self->OnNewAccountComplete(account);
        else
            self->loginStatus_ = LoginStatus::FAILED;
    };
    GameConnectionManager::CreateAccount(param, GetFacebookInfo(), onAnswer);
}

void UserAccountWork::OnNewAccountComplete(const NewGameResponse& account) {
    userID_ = account.userID();
    searchID_ = account.searchID();
    terminalID_ = account.terminalID();
    connectID_ = account.connectID();
    encryptKey_ = account.encryptKey();
    if (WhoPlays::IsGuestPlay() && !account.guestUserToken().empty()) {
        LocalDataManager::SetGuestUserToken(account.guestUserToken(), GameNetConfig::server());
    }
    SaveAccountType();  // before anything can go wrong: without its token the account is lost
    // A record with an empty core stands in for the user, so that SetBonuses has one to pass on to
    // SetLoginVipBonus.
    SetBonuses(account, UserDataParam::GetNewAccountParam());
    // Set last, so that whoever sees isLoginComplete() finds the ids, the saved account type and
    // the bonuses in place.
    loginStatus_ = LoginStatus::COMPLETE;
}

// ---- An account that exists

void UserAccountWork::Login() {
    // Unlike LoginGuestAccount, which starts over whatever the status is, this leaves a running
    // attempt alone.
    if (!onLogin()) LoginGuestAccount();
}
void UserAccountWork::LoginGuestAccount() {
    SendLogin(&UserAccountWork::OnLogin);
}
void UserAccountWork::LoginWithAppleUserID() {
    SendLogin(&UserAccountWork::OnAppleLogin);
}

void UserAccountWork::SendLogin(Receiver receive) {
    loginStatus_ = LoginStatus::START;
    // Tokens left from an attempt that ended early must not mix with the new ones. For a Facebook
    // account the list stays empty, so a single request is sent.
    tokensToTry_.clear();
    if (WhoPlays::IsGuestPlay()) {
        const auto tokens = LocalDataManager::GetGuestUserTokens(GameNetConfig::server());
        tokensToTry_.assign(tokens.begin(), tokens.end());
    }
    TryLogin(receive);
}

// Tries a guest's tokens one after another. A new account takes the place of the old one on this device, so
// it is created only when the server says that it does not know the player.
void UserAccountWork::TryLogin(Receiver receive) {
    FacebookInfoParam credentials = GetFacebookInfo();
    std::string token;
    // Each token leaves the list before it is sent, so the chain of attempts ends. With tokens A
    // and B, an unknown A leaves B to try; if B is unknown too, the list is empty and the receiver
    // gets the answer with exist() false.
    if (!tokensToTry_.empty()) {
        token = std::move(tokensToTry_.front());
        tokensToTry_.pop_front();
        credentials.set_guestUserToken(token);
    }
    const auto onAnswer = [self = Ref(this), receive, token](GameResponseParam answer) {
        const auto login = answer.result<LoginResponse>();
        // Without "exist" the answer does not say whether the player is known, so the attempt
        // fails here, even with tokens left, and no new account is created.
        if (!login || !login.ContainsKey("exist")) {
            self->loginStatus_ = LoginStatus::FAILED;
        } else if (!login.exist() && !self->tokensToTry_.empty()) {
            self->TryLogin(receive);
        } else {
            // Only a token that opened an account is stored; an empty one means that the list had
            // none to offer.
            if (login.exist() && !token.empty())
                LocalDataManager::SetGuestUserToken(token, GameNetConfig::server());
            (self.get()->*receive)(login);
        }
    };
    GameConnectionManager::GameLogin(credentials, FirebaseInitializer::GetToken(),
                                     LocalDataManager::LastReport(), onAnswer, {});
}

void UserAccountWork::OnLogin(const LoginResponse& login) {
    if (login.exist()) return OnLoginComplete(login);
    // The status has to leave START first: NewAccount does nothing while onLogin() is true, and
    // the login would never end.
    loginStatus_ = LoginStatus::FAILED;
    NewAccount();
}

void UserAccountWork::OnAppleLogin(const LoginResponse& login) {
    using enum UserAccountType::ID;
    if (!login.exist()) {
        // Set before OnLogin, because NewAccount and SaveAccountType decide by IsGuestPlay().
        WhoPlays::set_accountType(NEW_GUEST_ACCOUNT);
        return OnLogin(login);
    }
    // An account with an fbID is played as a Facebook account from here on, and a guest token in
    // the answer is then not stored.
    const bool isLinked = login.user() && !login.user().fbID().empty();
    WhoPlays::set_accountType(isLinked ? FB_ACCOUNT : EXISTING_GUEST_ACCOUNT);
    if (!isLinked && !login.guestUserToken().empty()) {
        LocalDataManager::SetGuestUserToken(login.guestUserToken(), GameNetConfig::server());
    }
    OnLoginComplete(login);
}

void UserAccountWork::OnLoginComplete(const LoginResponse& login) {
    // The connectID is replaced at each login, even by an empty one, while an empty value for the
    // ids and the key below leaves the known one in place.
    connectID_ = login.connectID();
    SetIfNotEmpty(userID_, login.userID());
    SetIfNotEmpty(searchID_, login.searchID());
    SetIfNotEmpty(terminalID_, login.terminalID());
    SetIfNotEmpty(encryptKey_, login.encryptKey());
    SaveAccountType();
    lastPlayed_ = login.lastPlayed();
    if (login.schedules()) Work::lobbyInfo()->CreateSaleInfoWindowManager(login.schedules());
    SetBonuses(login, login.user());
    WhoPlays::set_canSendFirstLaunchFailedLog(false);
    loginStatus_ = LoginStatus::COMPLETE;
}

// ---- What a new account and a login both bring

void UserAccountWork::SetBonuses(const NewGameResponse& answer, const UserDataParam& user) {
    stageAtLogin_ = user ? user.stage() : 0;
    if (answer.bonuses()) bonuses_ = answer.bonuses().ToVector();
    if (answer.schedules()) Work::schedule()->CreateSchedules(answer.schedules());
    UpdateLoginDate(answer.loginBonus());
    SetLoginBonus(answer.loginBonus());
    SetConsecutiveLoginBonus(answer.consecutiveLoginBonus());
    Work::userInfo()->SetLoginVipBonus(user, answer.loginBonus(), answer.consecutiveLoginBonus());
}

void UserAccountWork::SaveAccountType() {
    using enum UserAccountType::ID;
    // A new guest is saved as an existing one too, since the account exists by now; the type in
    // WhoPlays is not changed.
    LocalDataManager::GetLocalDataParam().set_accountType(WhoPlays::IsGuestPlay() ? EXISTING_GUEST_ACCOUNT
                                                                                  : FB_ACCOUNT);
    LocalDataManager::SaveLocalData();
}

// ---- The first login of a day

void UserAccountWork::UpdateLoginDate(const LoginBonusDataParam& bonus) {
    // Must come first, since it overwrites the time that a new day sets below. At 00:00:30 it
    // yields the present moment, and a bonus for the new day then moves that on to the next day.
    UpdateNextValid100NanoTics();
    if (!IsNewDay(bonus)) return;
    Work::system()->set_isDailyFirstLogin(true);
    nextValidUpdate100NanoTicks_ = TimeUtil::GetJustNextDay100NanoTics(TimeUtil::utcTicks());
}

// In the first minute of a day the server may still be in yesterday: unless it has told of the new day, it is
// asked once more.
void UserAccountWork::UpdateNextValid100NanoTics() {
    const std::int64_t now = TimeUtil::utcTicks();
    // The remainder is the time since midnight UTC: 30 seconds is under a minute and yields now,
    // while 5 minutes yields the start of the next day.
    const bool isEarly = now % TimeUtil::NSEC_DAY < TimeUtil::NSEC_MINUITE;
    nextValidUpdate100NanoTicks_ = isEarly ? now : TimeUtil::GetJustNextDay100NanoTics(now);
}
void UserAccountWork::DebugReSetNextValid100Tics() {
    // The present time and not 0, which would make CanUpdateLoginBonus go by isDailyFirstLogin.
    nextValidUpdate100NanoTicks_ = TimeUtil::utcTicks();
}

void UserAccountWork::SetLoginBonus(const LoginBonusDataParam& bonus) {
    // An answer for the same day leaves an uncollected bonus as it is and registers no amounts
    // again.
    if (!IsNewDay(bonus)) return;
    loginBonus_ = bonus;
    HoldBack(bonus, LOGIN_BONUS_WINDOW);
}

void UserAccountWork::SetConsecutiveLoginBonus(const ConsecutiveLoginBonusParam& bonus) {
    if (!IsNewDay(bonus)) return;
    consecutiveLoginBonus_ = bonus;
    Work::gem()->InitClientGemWithServerGem();
    HoldBack(bonus, CONSECUTIVE_LOGIN_BONUS_WINDOW);
}

void UserAccountWork::ReleaseHeldBonuses() {
    for (const char* const window : BONUS_WINDOWS) {
        Work::chip()->ReleaseActingBuffer(window);
        Work::gem()->ReleaseActingBuffer(window);
    }
}

void UserAccountWork::ReleaseLoginBonuses() {
    ReleaseHeldBonuses();
    for (const char* const window : BONUS_WINDOWS) Work::vipPoint()->ReleaseActingBuffer(window);
    // Reads the VIP points after both windows have released theirs, so that the VIP experience
    // takes the bonus into account.
    Work::expVip()->SetExp(Work::vipPoint()->TotalSubtractedBuffer());
    ClearLoginBonus();
    ClearConsecutiveLoginBonus();
}

// Players who log in during the tutorial get their bonus as soon as it is over.
bool UserAccountWork::CanUpdateLoginBonus() const {
    // This rule ignores the time: with 5 tutorial stages, a login at stage 2 makes the bonus due
    // once the tutorial is over.
    const auto& tutorial = Work::tutorial();
    if (stageAtLogin_ < tutorial->tutorialStageCount() && !tutorial->IsTutorial()) return true;
    if (nextValidUpdate100NanoTicks_ == 0) return Work::system()->isDailyFirstLogin();
    return WorkLobbyInfoWindow::IsTimeFor(nextValidUpdate100NanoTicks_);
}

Ref<ApiUserLoginRequest> UserAccountWork::CreateUserLoginApi(Callback<> callback) {
    // Callers must expect null: when nothing is due, and also when a Facebook account has no
    // access token at the moment.
    if (!CanUpdateLoginBonus()) return nullptr;
    const FacebookInfoParam info = GetFacebookInfo();
    if (WhoPlays::IsFacebookAccountPlay() && info.token().empty()) return nullptr;
    const auto onComplete = [self = Ref(this), callback](UserLoginResponseParam answer) {
        // A failed request changes neither the date nor the stage, so the bonus stays due, but the
        // callback runs all the same.
        if (answer) {
            Work::gift()->ClearSendRecord();
            Work::dailyMission()->OnLogin();
            if (answer.schedules()) {
                Work::schedule()->CreateSchedules(answer.schedules());
                Work::lobbyInfo()->CreateSaleInfoWindowManager(answer.schedules());
            }
            self->UpdateLoginDate(answer.loginBonus());
            self->SetLoginBonus(answer.loginBonus());
            self->SetConsecutiveLoginBonus(answer.consecutiveLoginBonus());
            Work::userInfo()->SetUserInfo(answer.user());
            // Read after SetUserInfo has taken in the new record. Once this stage has reached the
            // tutorial's count, the tutorial rule in CanUpdateLoginBonus no longer holds and the
            // time decides.
            self->stageAtLogin_ = Work::userInfo()->stage();
        }
        callback();
    };
    return NewObject<ApiUserLoginRequest>(info, FirebaseInitializer::GetToken(), onComplete);
}

std::string UserAccountWork::GetLastPlayedID() const {
    // Checked against the present stage at each call; lastPlayed_ itself is kept, so the machine
    // is returned once it opens.
    const bool isOpen =
        !lastPlayed_.empty() && RododiviDataManager::IsOpen(lastPlayed_, Work::userInfo()->stage());
    return isOpen ? lastPlayed_ : "";
}

}  // namespace Kd521
