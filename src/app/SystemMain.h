// The root of the running game, an object of the first scene that outlives all others. It makes the managers
// that live as long, and then the login. Its static members know who plays, and how the next restart shall
// go.
#pragma once

#include "core/SingletonSceneObject.h"
#include "data/player/LocalDataManager.h"
#include "engine/Fields.h"
#include "engine/device/SignIn.h"
#include "net/LaunchLogs.h"

namespace PjSystem {

class SystemMain : public SingletonSceneObject<SystemMain> {
public:
    static constexpr std::int32_t WAIT_TIME_LOGIN = 300;  // seconds until a start that still runs is reported

    // --- who plays ---
    static UserAccountType::ID accountType() { return accountType_; }
    static void set_accountType(UserAccountType::ID type) { accountType_ = type; }
    static bool IsFacebookAccountPlay() { return accountType_ == UserAccountType::ID::FB_ACCOUNT; }
    static bool IsGuestPlay() { return !IsFacebookAccountPlay(); }  // all others
    static bool IsNewGuestPlay() { return accountType_ == UserAccountType::ID::NEW_GUEST_ACCOUNT; }
    static bool IsExistingGuestPlay() { return accountType_ == UserAccountType::ID::EXISTING_GUEST_ACCOUNT; }
    static void SetFacebookPlay() { accountType_ = UserAccountType::ID::FB_ACCOUNT; }
    static void SetGuestPlay() {
        using enum UserAccountType::ID;
        accountType_ = LocalDataManager::IsFirstPlay() ? NEW_GUEST_ACCOUNT : EXISTING_GUEST_ACCOUNT;
    }

    // The last sign-in with Apple of this run. It holds an address and a token: not for logs or debug views.
    static const SignIn::Answer& signInWithAppleArgs() { return signInWithAppleArgs_; }
    static void set_signInWithAppleArgs(SignIn::Answer answer) { signInWithAppleArgs_ = std::move(answer); }
    static const std::string& appleUserID() { return signInWithAppleArgs_.userID; }
    static bool isSignInWithApple() { return isSignInWithApple_; }
    static void set_isSignInWithApple(bool isSignIn) { isSignInWithApple_ = isSignIn; }

    // --- restart and end ---
    // Leads through the restart scene back to the lobby, unless another change of scene is under way.
    static void ReStart(bool relogin, UserAccountType::ID account, bool clearJsonCache);
    static bool needReLogin() { return needReLogin_; }
    static bool needClearJsonCache() { return needClearJsonCache_; }
    static bool isRestart() { return isRestart_; }  // whether there was any in this run
    static void ApplicationQuit();

    // --- the timelines of this start, for reports ---
    static LoginLogParam& loginLogParam() { return LaunchLogs::loginLogParam(); }
    static FirstLaunchFailedLogParam& firstLaunchLogParam() { return LaunchLogs::firstLaunchLogParam(); }
    // Whether a failure now would be one of the very first launch.
    static bool CanSendFirstLaunchFailedLog() {
        return canSendFirstLaunchFailedLog_ && LocalDataManager::IsFirstPlay();
    }
    static void set_canSendFirstLaunchFailedLog(bool canSend) { canSendFirstLaunchFailedLog_ = canSend; }

    // --- the program, as the device knows it; empty and 0 before there is a root ---
    static std::string packageName() { return instance() ? instance()->packageName_ : ""; }
    static std::string versionName() { return instance() ? instance()->versionName_ : ""; }
    static std::int32_t versionCode() { return instance() ? instance()->versionCode_ : 0; }
    static constexpr bool IsSmartPhonePlatform() { return true; }
    static constexpr bool IsDebugGuestPlay() { return false; }
    static constexpr bool IsDebugGuestEditorPlay() { return false; }
    static constexpr bool IsIOSVersionNeededSignInWithApple() { return false; }

protected:
    void OnInitialize() override;

private:
    Routine CreateGameMain();
    Routine ReportLongLaunch();

    std::string packageName_;
    std::string versionName_;
    std::int32_t versionCode_ = 0;

    inline static UserAccountType::ID accountType_ = UserAccountType::ID::NULL_;
    inline static SignIn::Answer signInWithAppleArgs_;
    inline static bool isSignInWithApple_ = false;
    inline static bool needReLogin_ = true;
    inline static bool needClearJsonCache_ = false;
    inline static bool isRestart_ = false;
    inline static bool canSendFirstLaunchFailedLog_ = true;

    TEMPLATE_FIELDS(SystemMain)
};

}  // namespace PjSystem
