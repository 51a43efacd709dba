/*
 * Stands between the game and the network's library: starts it, logs the player in and out, and
 * sends questions to the graph. CallAPI asks at once when logged in, and otherwise can queue a
 * question that Login sends later. Answers pass through Read into a JsonConverter; the getters
 * keep what they need in state() and then tell their callback. Use has to supply the library
 * before Init can start it.
 */
#include "data/social/FacebookManager.h"

#include "core/JsonText.h"
#include "core/TimeUtil.h"
#include "data/player/WhoPlays.h"
#include "data/social/FacebookGameManager.h"
#include "data/social/FacebookLoginManager.h"

namespace Kd521 {
namespace {

const FacebookManager::Permissions DEFAULT_PERMISSIONS = {FacebookManager::PERMISSION_FRIENDS,
                                                          "public_profile"};

// Calls a callback if there is one. The types are deduced from the callback alone, so a plain
// nullptr can be passed where it expects a record.
template <class... Values>
void Tell(const std::function<void(Values...)>& callback, std::type_identity_t<Values>... values) {
    if (callback) callback(values...);
}

// The fields id and name give "/me?fields=id,name". Names are not escaped.
std::string FieldsQuery(const std::vector<std::string>& fields) {
    return fmt::format("/me?fields={}", fmt::join(fields, ","));
}

}  // namespace

// Text that is no JSON, or whose top level is a list or a bare value, becomes an empty converter,
// so callers need only one test for a useless answer.
JsonConverter FacebookManager::Read(const std::string& answer) {
    const auto json = ReadJson(answer);
    const bool isObject = json && json->kind() == JsonValue::Kind::Dictionary;
    return isObject ? JsonConverter::Of<JsonConverter>(*json) : JsonConverter();
}

FacebookManager::State& FacebookManager::state() {
    // Created on first use, so it does not depend on the order in which other files set up their
    // globals.
    static State state;
    return state;
}

void FacebookManager::Use(SocialNetwork& sdk) {
    // Only the pointer is kept, so the library must outlive its use here. Everything learned
    // through an earlier one is dropped with it: queued calls, IDs, set-up flags and the completed
    // login.
    sdk_ = &sdk;
    state() = {};
    FacebookGameManager::setUp_ = {};
    FacebookLoginManager::isLoginComplete_ = false;
}

// ---- The player

std::string FacebookManager::facebookID() {
    // An ID that was set or came with a login wins over the one in the token.
    return state().facebookID.empty() ? userID() : state().facebookID;
}
void FacebookManager::SetFacebookID(std::string id) {
    state().facebookID = std::move(id);
}

std::optional<SocialNetwork::AccessToken> FacebookManager::accessTokenObject() {
    return sdk_ ? sdk_->accessToken() : std::nullopt;
}
std::string FacebookManager::accessToken() {
    const auto token = accessTokenObject();
    return token ? token->text : "";
}
std::string FacebookManager::userID() {
    const auto token = accessTokenObject();
    // A token without text counts as none, so its user ID is not given out.
    return token && !token->text.empty() ? token->userID : "";
}
bool FacebookManager::HasPermission(const std::string& permission) {
    const auto token = accessTokenObject();
    return token && std::ranges::count(token->permissions, permission) > 0;
}
bool FacebookManager::isExpiredAccessToken() {
    const auto token = accessTokenObject();
    // No token means not expired, so this does not tell whether anybody is logged in. A token that
    // ends at this very tick has expired.
    return token && token->expiration <= TimeUtil::utcTicks();
}

// ---- Set-up

void FacebookManager::Init(OnFlag callback) {
    // With no library, or one already started, the answer comes at once and nothing is started
    // twice.
    if (!sdk_ || isInitialized()) return Tell(callback, isInitialized());
    sdk_->Initialize([callback] {
        // The callback runs before the activation is reported, and a failed start is not reported
        // at all.
        Tell(callback, isInitialized());
        if (isInitialized()) sdk_->ActivateApp();
    });
}

void FacebookManager::InitIfNeeded(OnFlag callback) {
    Init([callback](bool isReady) {
        // For a social account the callback gets the result of the login, for others that of the
        // start alone.
        if (isReady && WhoPlays::IsFacebookAccountPlay())
            Login(callback);
        else
            Tell(callback, isReady);
    });
}

void FacebookManager::Login(OnFlag callback, const Permissions& permissions) {
    if (!isInitialized()) return;
    if (isLoggedIn()) return Tell(callback, true);
    sdk_->LogInWithReadPermissions(
        permissions.empty() ? DEFAULT_PERMISSIONS : permissions, [callback](std::string id) {
            if (isLoggedIn()) {
                // The queue is emptied before its calls are sent, so a call queued meanwhile goes
                // into a fresh list and not into the one being walked. After a failed login the
                // queue stays for the next attempt.
                for (const APIStack& call : std::exchange(state().preCalledAPI, {})) {
                    CallAPI(call.query, call.httpMethod, call.callback, false);
                }
                // Stored before the callback runs, so that facebookID() already gives the new ID
                // there.
                state().facebookID = std::move(id);
            }
            Tell(callback, isLoggedIn());
        });
}

void FacebookManager::LogInWithPublishPermissions(const Permissions& permissions, OnFlag callback) {
    if (!isInitialized()) return Tell(callback, false);
    sdk_->LogInWithPublishPermissions(permissions,
                                      [callback](std::string id) { Tell(callback, !id.empty()); });
}

void FacebookManager::Logout() {
    if (isLoggedIn()) sdk_->LogOut();
}
void FacebookManager::Activate() {
    if (isLoggedIn()) sdk_->ActivateApp();
}

// ---- The graph

void FacebookManager::CallAPI(const std::string& query, const std::string& httpMethod, OnAnswer callback,
                              const Form& formData, bool isAllowDelay) {
    // Logged in, the question goes out now. Otherwise it waits for Login if it may be delayed; if
    // not, it is dropped and its callback does not run.
    if (isLoggedIn())
        sdk_->Ask(httpMethod, query, formData,
                  [callback](std::string answer) { Tell(callback, Read(answer)); });
    else if (isAllowDelay)
        state().preCalledAPI.push_back({query, httpMethod, std::move(callback)});
}

void FacebookManager::GetUserFields(OnAnswer callback, bool isAllowDelay,
                                    const std::vector<std::string>& fields) {
    CallAPI(FieldsQuery(fields), "GET", std::move(callback), isAllowDelay);
}

void FacebookManager::GetUserFields(EventBase::EventCB callback, const std::vector<std::string>& fields) {
    if (!isLoggedIn()) return;
    sdk_->Ask("GET", FieldsQuery(fields), {}, [callback, fields](std::string answer) {
        const JsonConverter user = Read(answer);
        // The graph can answer with a readable object that holds "error", so both cases count as
        // failure. The event then carries the raw answer; on success it carries one parameter for
        // each requested field, under the field's name.
        const bool hasFailed = user.isEmpty() || user.ContainsKey("error");
        EventBase event(hasFailed ? API_FAILED : API_SUCCESS);
        if (hasFailed) event.SetParam("error", answer);
        for (const std::string& field : fields) {
            if (!hasFailed) event.SetParam(field, user.Get<JsonValue>(field));
        }
        if (callback) callback(event);
    });
}

void FacebookManager::GetMyData(std::function<void(FacebookAPIUserParam)> callback, bool isAllowDelay) {
    // Without a login the callback gets a null record at once.
    if (!isLoggedIn()) return Tell(callback, nullptr);
    const auto onAnswer = [callback](JsonConverter user) {
        const auto me = user.As<FacebookAPIUserParam>();
        state().userName = me.name();
        Tell(callback, me);
    };
    GetUserFields(onAnswer, isAllowDelay, {"id", "name"});
}

void FacebookManager::GetTokenForBusiness(std::function<void(std::string)> callback, bool isAllowDelay) {
    constexpr const char* FIELD = "token_for_business";
    const auto onAnswer = [callback](JsonConverter user) {
        // Stored before the callback is told, so both see the same token.
        state().businessToken = static_cast<std::string>(user.Get(FIELD));
        Tell(callback, state().businessToken);
    };
    GetUserFields(onAnswer, isAllowDelay, {FIELD});
}

void FacebookManager::GetCurrency(std::function<void(FacebookCurrency)> callback, bool isAllowDelay) {
    // Once a currency has come, later calls are answered from memory without asking the graph; Use
    // clears it.
    if (state().currencyObject) return Tell(callback, state().currencyObject);
    const auto onAnswer = [callback](JsonConverter user) {
        state().currencyObject = user.Get<FacebookCurrency>("currency");
        state().currency = "USD";
        Tell(callback, state().currencyObject);
    };
    GetUserFields(onAnswer, isAllowDelay, {"currency"});
}

void FacebookManager::GetAppInfo(OnFlag callback) {
    const auto onAnswer = [callback](JsonConverter app) {
        state().appNamespace = static_cast<std::string>(app.Get("namespace"));
        state().appLink = static_cast<std::string>(app.Get("link"));
        // Success is judged by the link alone; a missing namespace does not count as failure.
        Tell(callback, !state().appLink.empty());
    };
    CallAPI("/" + appID(), "GET", onAnswer, true);
}

void FacebookManager::GetAppLink(std::function<void()> callback) {
    if (sdk_) sdk_->GetAppLink(std::move(callback));
}

}  // namespace Kd521
