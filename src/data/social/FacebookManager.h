// The game's one way to the social network.
//
// What is asked of the graph before the player has logged in waits for the login when delay is allowed;
// otherwise it is dropped, and its callback never runs. An answer that says "error" comes like any other: its
// fields are missing.
#pragma once

#include <optional>

#include "core/EventBase.h"
#include "data/social/FacebookFeedParam.h"
#include "data/social/FacebookRecords.h"
#include "engine/device/SocialNetwork.h"

namespace Kd521 {

class FacebookManager {
public:
    using Permissions = SocialNetwork::Permissions;
    using OnFlag = std::function<void(bool)>;
    using OnAnswer = std::function<void(JsonConverter)>;
    using Form = SocialNetwork::Form;

    static constexpr const char* PERMISSION_FRIENDS = "user_friends";
    static constexpr const char* API_FAILED = "FB_API_FAILED";
    static constexpr const char* API_SUCCESS = "FB_API_SUCCESS";
    static constexpr const char* FB_API_FRIENDS_QUERY_FORMAT =
        "/me/friends?limit=1000&fields=id,name,first_name,last_name";
    static constexpr std::int32_t SEARCH_LIMIT = 500;  // friends to invite in one answer
    static constexpr std::int32_t PHOTO_W = 100;
    static constexpr std::int32_t PHOTO_H = 100;

    // To be called at start-up. What was known before is forgotten.
    static void Use(SocialNetwork& sdk);
    // To be called before the object given to `Use` is destroyed.
    static void Forget() { sdk_ = nullptr; }

    // --- the player ---
    static bool isInitialized() { return sdk_ && sdk_->isInitialized(); }
    static bool isLoggedIn() { return isInitialized() && sdk_->isLoggedIn(); }
    static bool HasPermission(const std::string& permission);
    static std::string facebookID();  // like the next ones, empty for a player who has not logged in
    static void SetFacebookID(std::string id);
    static std::string userID();
    static std::string userName() { return state().userName; }  // known after GetMyData
    static std::string accessToken();
    static std::string businessToken() { return state().businessToken; }
    static std::optional<SocialNetwork::AccessToken> accessTokenObject();
    static bool isExpiredAccessToken();

    // --- the game's own entry in the network ---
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
    // None at once for a player who is not logged in.
    static void GetMyData(std::function<void(FacebookAPIUserParam)> callback, bool isAllowDelay);
    static void GetTokenForBusiness(std::function<void(std::string)> callback, bool isAllowDelay);
    static void GetCurrency(std::function<void(FacebookCurrency)> callback, bool isAllowDelay);
    static void GetAppInfo(OnFlag callback);
    static void GetAppLink(std::function<void()> callback);

    // --- friends, invitations, faces: FacebookFriends.cpp ---
    // The part of an address that follows its path.
    class FacebookQueryString {
    public:
        using Values = std::vector<std::string>;

        FacebookQueryString() = default;
        FacebookQueryString(const std::string& text) {
            if (!text.empty()) Add(text);
        }
        FacebookQueryString(const std::string& key, const std::string& value) { Add(key, value); }
        FacebookQueryString(const std::string& key, const Values& values) { Add(key, values); }

        const std::string& query() const { return query_; }
        operator const std::string&() const { return query_; }

        void Add(std::string_view text) { query_.append(query_.empty() ? "?" : "&").append(text); }
        void Add(std::string_view key, const std::string& value) { Add(fmt::format("{}={}", key, value)); }
        void Add(std::string_view key, const Values& values) {
            Add(fmt::format("{}={}", key, fmt::join(values, ",")));
        }
        friend FacebookQueryString& operator+(FacebookQueryString& query, std::string_view text) {
            query.Add(text);
            return query;
        }
        friend std::string operator+(const std::string& text, const FacebookQueryString& query) {
            return text + query.query_;
        }

    private:
        std::string query_;
    };

    using OnFriends = std::function<void(FacebookAPIFriendsResponseParam)>;
    using IDs = std::vector<std::string>;

    // The first page of friends, up to a thousand. None for a player who is not logged in.
    static void GetFriends(OnFriends callback, bool isAllowDelay);
    // Nothing happens for a player who is not logged in; the same goes for AppRequest and GetAppRequests.
    static void GetInvitableFriends(OnFriends callback, std::int32_t width, std::int32_t height,
                                    std::int32_t limit, const std::string& after, const std::string& before,
                                    const IDs& excludeIDs);
    static void GetInvitableFriends(OnFriends callback, std::int32_t width, std::int32_t height,
                                    const IDs& excludeIDs) {
        GetInvitableFriends(std::move(callback), width, height, SEARCH_LIMIT, "", "", excludeIDs);
    }
    static void GetInvitableFriends(OnFriends callback, const IDs& excludeIDs) {
        GetInvitableFriends(std::move(callback), PHOTO_W, PHOTO_H, excludeIDs);
    }
    // Without ids the player chooses whom to ask.
    static void AppRequest(const IDs& to, const std::string& title, const std::string& message,
                           const std::string& data, std::function<void(FacebookAppRequestResponse)> callback);
    static void InviteGame(const std::string& message);
    static void GetAppRequests(std::function<void(FacebookAppRequests)> callback);
    static void DeleteAppRequests(const IDs& requestIDs);
    static void DeleteAppRequest(const std::string& requestID);

    enum class PictureType { Normal, Large };
    // The URL holds the game's key: it belongs in no log. Empty for an invalid id; a size of 0 is left out.
    static std::string GetPictureURL(const std::string& facebookID, std::int32_t width = 0,
                                     std::int32_t height = 0, PictureType type = PictureType::Normal);
    static std::string DeserializePictureURLString(const std::string& text);
    static std::string DeserializePictureURLObject(const JsonConverter& answer);

    // --- posts, payments, statistics: FacebookShares.cpp ---
    using DialogAnswer = SocialNetwork::DialogAnswer;
    using OnShare = std::function<void(const std::optional<DialogAnswer>& answer)>;
    using Action = std::function<void()>;

    // For a player who is not logged in `onCancel` runs in place of `callback`.
    static void FeedShare(const std::string& link, const std::string& name, const std::string& description,
                          const std::string& picture, OnShare callback, Action onCancel);
    static void FeedShare(const FacebookFeedParam& feed, OnShare callback, Action onCancel);
    static void OnFBShareAPI(const std::optional<DialogAnswer>& answer, const OnShare& callback,
                             const Action& retry);

    // For players who are logged in; for others nothing happens, and the callback never runs.
    static void Payment(const std::string& requestID, const std::string& productURL,
                        std::function<void(FacebookPaymentResult)> callback);
    static void OnPayment(const DialogAnswer& answer,
                          const std::function<void(FacebookPaymentResult)>& callback);

    static void Log(const std::string& eventName, const Form& parameters);
    static void Log(const std::string& eventName, float value, const Form& parameters);
    static void AppEvent_LevelUp(std::int32_t level);
    static void AppEvent_TutorialCompleted(const std::string& step);
    static void AppEvent_UnlockedAchievement(const std::string& achievementID);
    static void AppEvent_GameProgress(const std::string& step);

private:
    // An empty record for what is no JSON object.
    static JsonConverter Read(const std::string& answer);
    // An id as a part of an address. None for what could lead elsewhere.
    static std::optional<std::string> PathSegment(const std::string& id);

    // A question that waits for the login.
    struct APIStack {
        std::string query;
        std::string httpMethod;
        OnAnswer callback;
    };
    struct State {
        std::string facebookID;
        std::string userName;
        std::string businessToken;
        std::string appNamespace;
        std::string appLink;
        std::string currency;
        FacebookCurrency currencyObject{nullptr};
        std::vector<APIStack> preCalledAPI;
    };
    static State& state();

    inline static SocialNetwork* sdk_ = nullptr;
};

}  // namespace Kd521
