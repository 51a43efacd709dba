// The kind of account that plays, known before anything else is. Most of the game reaches it through
// SystemMain, which inherits from this class.
#pragma once

#include "data/player/LocalDataManager.h"
#include "engine/device/SignIn.h"

namespace PjSystem {

class WhoPlays {
public:
    static UserAccountType::ID accountType() { return accountType_; }
    static void set_accountType(UserAccountType::ID type) { accountType_ = type; }
    static bool IsFacebookAccountPlay() { return accountType_ == UserAccountType::ID::FB_ACCOUNT; }
    static bool IsGuestPlay() { return !IsFacebookAccountPlay(); }  // also with an Apple account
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

    // Whether a failure now would be one of the very first launch.
    static bool CanSendFirstLaunchFailedLog() {
        return canSendFirstLaunchFailedLog_ && LocalDataManager::IsFirstPlay();
    }
    static void set_canSendFirstLaunchFailedLog(bool canSend) { canSendFirstLaunchFailedLog_ = canSend; }

protected:
    inline static UserAccountType::ID accountType_ = UserAccountType::ID::NULL_;
    inline static SignIn::Answer signInWithAppleArgs_;
    inline static bool isSignInWithApple_ = false;
    inline static bool canSendFirstLaunchFailedLog_ = true;
};

}  // namespace PjSystem
