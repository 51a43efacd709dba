// The root of the running game. So far it knows who plays in this run.
#pragma once

#include "data/LocalDataManager.h"

namespace PjSystem {

class SystemMain {
public:
    static UserAccountType::ID accountType() { return accountType_; }
    static void set_accountType(UserAccountType::ID type) { accountType_ = type; }
    static bool IsFacebookAccountPlay() { return accountType_ == UserAccountType::ID::FB_ACCOUNT; }
    static bool IsGuestPlay() { return !IsFacebookAccountPlay(); }  // all others
    static void SetFacebookPlay() { accountType_ = UserAccountType::ID::FB_ACCOUNT; }
    static void SetGuestPlay() {
        using enum UserAccountType::ID;
        accountType_ = LocalDataManager::IsFirstPlay() ? NEW_GUEST_ACCOUNT : EXISTING_GUEST_ACCOUNT;
    }

    // Of the sign-in with Apple in this run; empty when there was none.
    static const std::string& appleUserID() { return appleUserID_; }
    static void set_appleUserID(std::string id) { appleUserID_ = std::move(id); }

    // Whether a failure now would be one of the very first launch.
    static bool CanSendFirstLaunchFailedLog() {
        return canSendFirstLaunchFailedLog_ && LocalDataManager::IsFirstPlay();
    }
    static void set_canSendFirstLaunchFailedLog(bool canSend) { canSendFirstLaunchFailedLog_ = canSend; }

private:
    inline static UserAccountType::ID accountType_ = UserAccountType::ID::NULL_;
    inline static std::string appleUserID_;
    inline static bool canSendFirstLaunchFailedLog_ = true;
};

}  // namespace PjSystem
