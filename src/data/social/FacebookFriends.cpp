/*
 * Asks the network's graph for friends, sends and deletes requests between players, and builds or
 * reads the addresses of profile pictures. Questions to the graph go through CallAPI, whose parsed
 * answer a lambda here turns into the record the caller wants, while request dialogs go straight
 * to sdk_. An ID from outside that becomes part of a path passes PathSegment first.
 */
#include "core/JsonText.h"
#include "data/social/FacebookGameManager.h"
#include "data/social/FacebookManager.h"
#include "engine/device/Http.h"

namespace Kd521 {
namespace {

// The address of the network's graph: a setting of a build.
constexpr std::string_view GRAPH = "https://graph.example";

}  // namespace

// Escapes an ID for use as exactly one step of a graph path, or gives nothing when the ID could
// change which object is addressed. "123" passes; "123/feed", ".." and an empty ID are refused.
// Callers have to handle the empty optional.
std::optional<std::string> FacebookManager::PathSegment(const std::string& id) {
    const bool leadsElsewhere =
        id.empty() || id.find_first_of("/?#") != std::string::npos || id == "." || id == "..";
    return leadsElsewhere ? std::nullopt : std::optional(UrlEscape(id));
}

// ---- Friends

void FacebookManager::GetFriends(OnFriends callback, bool isAllowDelay) {
    // The callback gets a null record at once, so it must test the record before reading from it.
    if (!isLoggedIn()) return callback(nullptr);
    CallAPI(
        FB_API_FRIENDS_QUERY_FORMAT, "GET",
        [callback](JsonConverter answer) { callback(answer.As<FacebookAPIFriendsResponseParam>()); },
        isAllowDelay);
}

void FacebookManager::GetInvitableFriends(OnFriends callback, std::int32_t width, std::int32_t height,
                                          std::int32_t limit, const std::string& after,
                                          const std::string& before, const IDs& excludeIDs) {
    FacebookQueryString query("fields", {"id", "name", "first_name", "last_name",
                                         fmt::format("picture.width({}).height({})", width, height)});
    if (!excludeIDs.empty()) {
        IDs quoted;
        // The IDs 7 and 8 end up as ['7','8']. Each is escaped by itself, which keeps the quotes
        // and commas of the list intact.
        for (const std::string& id : excludeIDs) quoted.push_back("'" + UrlEscape(id) + "'");
        query.Add("excluded_ids", fmt::format("[{}]", fmt::join(quoted, ",")));
    }
    // With a limit of 0 or less the size of a page is left to the network.
    if (limit > 0) query.Add("limit", std::to_string(limit));
    // Only one cursor is sent; "after" wins when both are given.
    if (!after.empty())
        query.Add("after", UrlEscape(after));
    else if (!before.empty())
        query.Add("before", UrlEscape(before));
    CallAPI(
        std::string("/me/invitable_friends") + query, "GET",
        [callback](JsonConverter answer) { callback(answer.As<FacebookAPIFriendsResponseParam>()); }, false);
}

// ---- Requests from player to player

void FacebookManager::AppRequest(const IDs& to, const std::string& title, const std::string& message,
                                 const std::string& data,
                                 std::function<void(FacebookAppRequestResponse)> callback) {
    if (!isLoggedIn()) return;
    sdk_->SendAppRequest({.message = message, .to = to, .data = data, .title = title},
                         [callback](const DialogAnswer& answer) {
                             callback(Read(answer.text).As<FacebookAppRequestResponse>());
                         });
}

void FacebookManager::InviteGame(const std::string& message) {
    if (sdk_) sdk_->SendAppRequest({.message = message}, [](const DialogAnswer&) {});
}

void FacebookManager::GetAppRequests(std::function<void(FacebookAppRequests)> callback) {
    if (!isLoggedIn()) return;
    CallAPI(
        "/me/apprequests", "GET",
        [callback](JsonConverter answer) { callback(answer.As<FacebookAppRequests>()); }, true);
}

void FacebookManager::DeleteAppRequests(const IDs& requestIDs) {
    for (const std::string& id : requestIDs) DeleteAppRequest(id);
}

void FacebookManager::DeleteAppRequest(const std::string& requestID) {
    // A refused ID is passed over, because a DELETE must not reach a different object. Before a
    // login the call waits in the queue of CallAPI.
    if (const auto segment = PathSegment(requestID)) CallAPI("/" + *segment, "DELETE", {}, true);
}

// ---- Faces

std::string FacebookManager::GetPictureURL(const std::string& facebookID, std::int32_t width,
                                           std::int32_t height, PictureType) {
    const auto segment = PathSegment(facebookID);
    if (!segment || !sdk_) return {};
    const std::string key = UrlEscape(appID() + "|" + sdk_->clientToken());
    std::string address = fmt::format("{}/{}/picture?access_token={}", GRAPH, *segment, key);
    // A size of 0 or less is left out: width 100 with height 0 adds just "&width=100".
    if (width > 0) address += fmt::format("&width={}", width);
    if (height > 0) address += fmt::format("&height={}", height);
    return address;
}

std::string FacebookManager::DeserializePictureURLString(const std::string& text) {
    return DeserializePictureURLObject(Read(text));
}
std::string FacebookManager::DeserializePictureURLObject(const JsonConverter& answer) {
    // An empty answer is not searched for "data"; a null picture stands in, and the result is an
    // empty string.
    const auto picture =
        answer ? answer.Get<FacebookProfilePicture>("data") : FacebookProfilePicture(nullptr);
    return picture ? picture.url() : std::string();
}

}  // namespace Kd521
