/*
 * Runs a social login as a chain of callbacks: start the library, log in, then fetch the business
 * token, the currency, the app's link and the player's data, and finally the share domain. Each
 * step starts the next from its answer and reports to FacebookGameManager, which keeps the flags
 * and times. A failed start, login, token or link ends the chain with onFailure. A second class
 * asks for publish permissions and offers a retry.
 */
#include "data/social/FacebookLoginManager.h"

#include "core/CommonMessageID.h"
#include "core/TimeUtil.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/player/WhoPlays.h"
#include "data/player/WorkUserInfo.h"
#include "data/social/FacebookGameManager.h"
#include "data/social/FacebookManager.h"
#include "net/LaunchLogs.h"
#include "net/UIErrorWindow.h"

namespace Kd521 {
namespace {

void Run(const std::function<void()>& action) {
    if (action) action();
}

}  // namespace

std::string FacebookLoginManager::FailureTitle() {
    return MsgManager::SafeGetText("MSG_ID_GAME_ERROR_FACEBOOK_LOGIN_TITLE", "Facebook Login Error");
}
std::string FacebookLoginManager::FailureText() {
    return MsgManager::SafeGetText(
        "MSG_ID_GAME_ERROR_FACEBOOK_LOGIN",
        "We are experiencing problems connecting to Facebook at the moment due to a congested "
        "network, or something went wrong. Please try again later.");
}

void FacebookLoginManager::Login(Action onSuccess, Action onFailure) {
    // After a complete login only the question for the domain can have failed.
    if (isLoginComplete_) return FacebookGameManager::InitShareIconDomain(std::move(onSuccess));
    // Set only after the early return above, so that a repeated call does not overwrite the time
    // of the real login.
    LaunchLogs::loginLogParam().facebookAPI().loginTime().set_start(TimeUtil::utcTicks());
    const Actions actions{std::move(onSuccess), std::move(onFailure)};
    FacebookManager::Init([actions](bool isReady) { OnInit(actions, isReady); });
}

void FacebookLoginManager::OnInit(const Actions& actions, bool isReady) {
    if (!isReady) return Run(actions.onFailure);
    // The lambda copies both actions, because the answer may come long after the caller's objects
    // are gone. The later steps do the same.
    FacebookManager::Login([actions](bool isLoggedIn) { OnLogin(actions, isLoggedIn); });
}

void FacebookLoginManager::OnLogin(const Actions& actions, bool isLoggedIn) {
    // Reported before the check, so that a failed login is logged too.
    FacebookGameManager::OnLogin(isLoggedIn);
    if (!isLoggedIn) return Run(actions.onFailure);
    if (Work::userInfo() && WhoPlays::IsFacebookAccountPlay())  // a guest may yet decide against the link
        Work::userInfo()->set_facebookID(FacebookManager::facebookID());
    FacebookManager::GetTokenForBusiness([actions](std::string token) { OnGetBusinessToken(actions, token); },
                                         true);
}

void FacebookLoginManager::OnGetBusinessToken(const Actions& actions, const std::string& token) {
    // The chain stops before the report, so the token's step does not count as complete.
    if (token.empty()) return Run(actions.onFailure);
    FacebookGameManager::OnGetBusinessToken(token);
    const auto onCurrency = [actions](FacebookCurrency currency) {
        // The currency is not checked: the login goes on to the app's link whatever came back.
        FacebookGameManager::OnGetCurrency(currency);
        FacebookManager::GetAppInfo([actions](bool hasLink) { OnGetAppInfo(actions, hasLink); });
    };
    FacebookManager::GetCurrency(onCurrency, true);
}

void FacebookLoginManager::OnGetAppInfo(const Actions& actions, bool hasLink) {
    if (!hasLink) return Run(actions.onFailure);
    FacebookGameManager::OnGetAppInfo(true);
    // Set before the last two questions, whose failure does not undo the login. A later Login then
    // asks for nothing but the domain.
    isLoginComplete_ = true;
    FacebookManager::GetMyData(
        [actions](const FacebookAPIUserParam&) {
            // Reached even if the player's data did not come. InitShareIconDomain runs onSuccess
            // with or without a domain.
            FacebookGameManager::InitShareIconDomain(actions.onSuccess);
        },
        true);
}

void FacebookPermissionActivateManager::LogInWithPublishPermissions(std::vector<std::string> permissions,
                                                                    std::function<void()> onSuccess) {
    const auto onAnswer = [=](bool isGranted) {
        // onSuccess runs only once the permission is granted. The retry button calls this method
        // again with the same copied arguments, so the window returns after every refusal until
        // the player picks the other button.
        if (isGranted) return Run(onSuccess);
        const auto text = [](const char* id) { return MsgManager::GetText(id); };
        UIErrorWindow::CreateUI({
            .mode = UIErrorWindow::BTN_MODE::TWO,
            .title = text("MSG_ID_GAME_ERROR_FACEBOOK_CONNECT_TITLE"),
            .text = FacebookLoginManager::FailureText(),  // the title's own text needs an error code
            .firstText = text("MSG_ID_GAME_ERROR_RETRY"),
            .firstAction = [=] { LogInWithPublishPermissions(permissions, onSuccess); },
            .secondText = FrequentlyUsedWords::FREQUENTLY_USED_WORKS(FrequentlyUsedWords::ID::CENCEL),
        });
    };
    FacebookManager::LogInWithPublishPermissions(permissions, onAnswer);
}

}  // namespace Kd521
