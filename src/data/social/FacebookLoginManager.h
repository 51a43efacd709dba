// Logs a player of the social network in, step by step, and fetches what the game needs from there.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/Names.h"

namespace Kd521 {

class FacebookLoginManager {
public:
    using Action = std::function<void()>;

    // What the player is told when the login has failed.
    static std::string FailureTitle();
    static std::string FailureText();

    // One of the two actions runs, once. After the first success later calls succeed at once.
    static void Login(Action onSuccess, Action onFailure);
    static bool isLoginComplete() { return isLoginComplete_; }

private:
    friend class FacebookManager;

    struct Actions {
        Action onSuccess;
        Action onFailure;
    };
    static void OnInit(const Actions& actions, bool isReady);
    static void OnLogin(const Actions& actions, bool isLoggedIn);
    static void OnGetBusinessToken(const Actions& actions, const std::string& token);
    static void OnGetAppInfo(const Actions& actions, bool hasLink);

    inline static bool isLoginComplete_ = false;
};

// Asks the player again for a permission that was refused.
class FacebookPermissionActivateManager {
public:
    static void LogInWithPublishPermissions(std::vector<std::string> permissions,
                                            std::function<void()> onSuccess);
};

}  // namespace Kd521
