// The sign-in with the account that the player has at the maker of the phone.
#pragma once

#include <functional>
#include <string>

#include "engine/Enum.h"
#include "engine/device/ServiceDesk.h"
#include "engine/device/Storage.h"

namespace engine {

class SignIn {
public:
    MEMBER_ENUM(Credential, Revoked, Authorized, NotFound, Transferred)
    MEMBER_ENUM(Detection, Unsupported, Unknown, LikelyReal)  // whether the user seems to be a person

    struct Answer {
        Credential credential = Credential::NotFound;
        std::string userID = {};  // empty when the player has turned it down
        std::string email = {};
        std::string displayName = {};
        std::string identityToken = {};
        std::string userError = {};
        std::string error = {};
        Detection detection = Detection::Unsupported;
    };

    virtual ~SignIn() = default;
    virtual void LogIn(std::function<void(const Answer&)> done) = 0;
    virtual void GetCredential(const std::string& userID, std::function<void(Credential)> done) = 0;
};

// Knows one user, the same for as long as the storage lasts. A script answers "signin" with Authorized, or
// with Cancelled, or with another Credential.
class LocalSignIn : public SignIn {
public:
    LocalSignIn(ServiceDesk& desk, Storage& storage);

    void LogIn(std::function<void(const Answer&)> done) override;
    void GetCredential(const std::string& userID, std::function<void(Credential)> done) override;

private:
    ServiceDesk& desk_;
    Storage& storage_;
};

}  // namespace engine
