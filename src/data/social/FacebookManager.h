// The game's one way to the social network.
//
// What is asked of the graph before the player has logged in waits for the login when delay is allowed;
// otherwise it is dropped, and its callback never runs. An answer that says "error" comes like any other: its
// fields are missing.
#pragma once

#include <optional>

#include "core/EventBase.h"
#include "data/social/FacebookRecords.h"
#include "engine/device/SocialNetwork.h"

namespace Kd521 {

class FacebookManager {
public:
    using Permissions = engine::SocialNetwork::Permissions;
    using OnFlag = std::function<void(bool)>;
    using OnAnswer = std::function<void(JsonConverter)>;
    using Form = engine::SocialNetwork::Form;

    static constexpr const char* PERMISSION_FRIENDS = "user_friends";
    static constexpr const char* API_FAILED = "FB_API_FAILED";
    static constexpr const char* API_SUCCESS = "FB_API_SUCCESS";

    // To be called at start-up. What was known before is forgotten.
    static void Use(engine::SocialNetwork& sdk);
    // The device behind it goes.
    static void Forget() { sdk_ = nullptr; }

    // --- the player ---
    static bool isInitialized() { return sdk_ && sdk_->isInitialized(); }
    static bool isLoggedIn() { return isInitialized() && sdk_->isLoggedIn(); }
    static std::string facebookID();  // these are empty for a player who has not logged in
    static void SetFacebookID(std::string id);
    static std::string userID();
    static std::string accessToken();
    static std::string businessToken() { return state().businessToken; }
    static std::optional<engine::SocialNetwork::AccessToken> accessTokenObject();
    static bool isExpiredAccessToken();

    // --- the game's own entry there ---
    static std::string appID() { return sdk_ ? sdk_->appID() : ""; }
    static std::string appNamespace() { return state().appNamespace; }
    static std::string appLink() { return state().appLink; }
    static std::string currnecy() { return state().currency; }
    static FacebookCurrency currencyObject() { return state().currencyObject; }

    // --- set-up; callbacks are told whether it has worked ---
    static void Init(OnFlag callback);
    static void InitIfNeeded(OnFlag callback);  // logs players of the social network in as well
    static void Login(OnFlag callback, const Permissions& permissions = {});
    static void LogInWithPublishPermissions(const Permissions& permissions, OnFlag callback);
    static void Logout();
    static void Activate();  // the game is in front again

    // --- the graph ---
    static void CallAPI(const std::string& query, const std::string& httpMethod, OnAnswer callback,
                        const Form& formData, bool isAllowDelay);
    static void CallAPI(const std::string& query, const std::string& httpMethod, OnAnswer callback,
                        bool isAllowDelay) {
        CallAPI(query, httpMethod, std::move(callback), {}, isAllowDelay);
    }
    static void GetUserFields(OnAnswer callback, bool isAllowDelay, const std::vector<std::string>& fields);
    static void GetUserFields(EventBase::EventCB callback, const std::vector<std::string>& fields);
    static void GetMyData(std::function<void(FacebookAPIUserParam)> callback, bool isAllowDelay);
    static void GetTokenForBusiness(std::function<void(std::string)> callback, bool isAllowDelay);
    static void GetCurrency(std::function<void(FacebookCurrency)> callback, bool isAllowDelay);
    static void GetAppInfo(OnFlag callback);
    static void GetAppLink(std::function<void()> callback);

    // --- for the network's statistics, while the player is logged in ---
    static void AppEvent_GameProgress(const std::string& step);

private:
    // A question that waits for the login.
    struct APIStack {
        std::string query;
        std::string httpMethod;
        OnAnswer callback;
    };
    struct State {
        std::string facebookID;
        std::string businessToken;
        std::string appNamespace;
        std::string appLink;
        std::string currency;
        FacebookCurrency currencyObject{nullptr};
        std::vector<APIStack> preCalledAPI;
    };
    static State& state();

    inline static engine::SocialNetwork* sdk_ = nullptr;
};

}  // namespace Kd521
