// The player's account: how it is created and opened, and the ids that the server gave it.
//
//     Work::account()->LoginGuestAccount();        or CreateGuestAccount, Login, LoginWithAppleUserID
//
// Each of these ends with `isLoginComplete` or `isLoginFailed`. After a failure, of which the player has been
// told, the same can be tried again.
#pragma once

#include <deque>

#include "core/WorkBase.h"
#include "data/player/AccountRecords.h"
#include "net/ApiRequestBase.h"

namespace Kd521 {

// Tells the server that a new day has begun for a player who has been there all along.
class ApiUserLoginRequest : public ApiRequest<GameRequestCode::ID::USER_LOGIN, UserLoginResponseParam> {
public:
    ApiUserLoginRequest(FacebookInfoParam credentials, const std::string& token, Completion onComplete)
        : ApiRequest(std::move(onComplete)) {
        Credentials = std::move(credentials);
        RequestParam.Add("token", token);
    }
};

class UserAccountWork : public WorkBase {
public:
    MEMBER_ENUM(LoginStatus, NOP, START, CREATE_ACCOUNT, TRANSFER, FAILED, COMPLETE)

    UserAccountWork() = default;
    // The same account after a restart without a new login.
    explicit UserAccountWork(const UserAccountWork& other);

    // --- opening an account ---
    void CreateGuestAccount();
    void NewAccount();  // like Login, it does nothing while an account is being opened
    void Login();
    void LoginGuestAccount();
    void LoginWithAppleUserID();

    LoginStatus loginStatus() const { return loginStatus_; }
    void set_loginStatus(LoginStatus status) { loginStatus_ = status; }
    bool isLoginComplete() const { return loginStatus_ == LoginStatus::COMPLETE; }
    bool isLoginFailed() const { return loginStatus_ == LoginStatus::FAILED; }
    bool onLogin() const;

    // The player's credentials, also those of guests and of Apple accounts.
    static FacebookInfoParam GetFacebookInfo();

    // --- what the server knows the account by ---
    const std::string& userID() const { return userID_; }
    const std::string& searchID() const { return searchID_; }
    const std::string& terminalID() const { return terminalID_; }
    const std::string& connectID() const { return connectID_; }
    const std::string& encriptKey() const { return encryptKey_; }  // never leaves the memory

    // --- the first login of a day ---
    const LoginBonusDataParam& loginBonus() const { return loginBonus_; }  // none once it is collected
    const ConsecutiveLoginBonusParam& consecutiveLoginBonus() const { return consecutiveLoginBonus_; }
    void SetLoginBonus(const LoginBonusDataParam& bonus);
    void SetConsecutiveLoginBonus(const ConsecutiveLoginBonusParam& bonus);
    void ClearLoginBonus() { loginBonus_ = nullptr; }
    void ClearConsecutiveLoginBonus() { consecutiveLoginBonus_ = nullptr; }
    static void ReleaseHeldBonuses();  // chips and gems, when the player needs them before their windows come
    void ReleaseLoginBonuses();        // to be called when no window is left that hands them out

    // Asks for the bonuses of a new day as soon as the caller sends it. None while they are not due.
    Ref<ApiUserLoginRequest> CreateUserLoginApi(Callback<> callback);
    bool CanUpdateLoginBonus() const;
    void UpdateLoginDate(const LoginBonusDataParam& bonus);
    void UpdateNextValid100NanoTics();
    void DebugReSetNextValid100Tics();

    // --- other things that a login brings ---
    const std::vector<std::string>& bonuses() const { return bonuses_; }
    void RemoveLoginBonus() { bonuses_.clear(); }
    const std::string& lastPlayed() const { return lastPlayed_; }
    void set_lastPlayed(std::string slotID) { lastPlayed_ = std::move(slotID); }
    std::string GetLastPlayedID() const;  // empty for a machine that is not open to the player

private:
    using Receiver = void (UserAccountWork::*)(const LoginResponse& login);

    void SendLogin(Receiver receive);
    void TryLogin(Receiver receive);
    void OnLogin(const LoginResponse& login);
    void OnAppleLogin(const LoginResponse& login);
    void OnLoginComplete(const LoginResponse& login);
    void OnNewAccountComplete(const NewGameResponse& account);
    void SetBonuses(const NewGameResponse& answer, const UserDataParam& user);
    void SaveAccountType();

    std::deque<std::string> tokensToTry_;  // of guests' accounts, while one is being opened
    std::string userID_;
    std::string searchID_;
    std::string terminalID_;
    std::string connectID_;
    std::string encryptKey_;
    std::string lastPlayed_;
    std::vector<std::string> bonuses_;
    LoginBonusDataParam loginBonus_{nullptr};
    ConsecutiveLoginBonusParam consecutiveLoginBonus_{nullptr};
    std::int64_t nextValidUpdate100NanoTicks_ = 0;  // no new day is asked for before then; 0 while unknown
    std::int64_t stageAtLogin_ = 0;
    LoginStatus loginStatus_ = LoginStatus::NOP;
};

}  // namespace Kd521
