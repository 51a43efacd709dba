/*
 * Sends posts, payments and statistics to the social network through the shared sdk_, for
 * logged-in players only. Posts and payments open a dialog whose answer comes back in a lambda. A
 * post's answer goes through OnFBShareAPI, which hands it on or, when there is none, reports to
 * the game server and offers another try. A payment's answer goes through OnPayment, which turns
 * the text into a record and reports real failures. Statistics are sent without waiting for an
 * answer.
 */
#include "core/CommonMessageID.h"
#include "data/MsgManager.h"
#include "data/social/FacebookManager.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"
#include "net/UIErrorWindow.h"

namespace Kd521 {

// ---- Posts

void FacebookManager::FeedShare(const std::string& link, const std::string& name,
                                const std::string& description, const std::string& picture, OnShare callback,
                                Action onCancel) {
    FacebookFeedParam feed;
    feed.set_link(link);
    feed.set_linkName(name);
    feed.set_linkDescription(description);
    feed.set_picture(picture);
    FeedShare(feed, std::move(callback), std::move(onCancel));
}

void FacebookManager::FeedShare(const FacebookFeedParam& feed, OnShare callback, Action onCancel) {
    // This also covers a missing sdk_, so the pointer can be used below.
    if (!isLoggedIn()) {
        if (onCancel) onCancel();
        return;
    }
    const SocialNetwork::FeedPost post{.toID = feed.toId(),
                                       .link = feed.link(),
                                       .linkName = feed.linkName(),
                                       .linkCaption = feed.linkCaption(),
                                       .linkDescription = feed.linkDescription(),
                                       .picture = feed.picture(),
                                       .mediaSource = feed.mediaSource()};
    // Copies everything it needs, because the answer may come after this call has returned and its
    // references are gone.
    sdk_->ShareFeed(post, [=](const DialogAnswer& answer) {
        // An error or a cancelled dialog is an answer too. Only one with no text, no error and no
        // cancelling becomes nullopt and leads to the retry window.
        const bool isAnswer = !answer.text.empty() || !answer.error.empty() || answer.isCancelled;
        // A retry goes through the whole function again, login check included: a player who has
        // logged out meanwhile gets onCancel, not callback.
        OnFBShareAPI(isAnswer ? std::optional(answer) : std::nullopt, callback,
                     [=] { FeedShare(feed, callback, onCancel); });
    });
}

// Without an answer the player can try again.
void FacebookManager::OnFBShareAPI(const std::optional<DialogAnswer>& answer, const OnShare& callback,
                                   const Action& retry) {
    // Holds its own copy of the callback, since a button may run it long after this function has
    // ended.
    const auto finish = [callback](const std::optional<DialogAnswer>& end) {
        if (callback) callback(end);
    };
    if (answer) return finish(answer);
    // The window is made in the reply handler, so the report goes out before the player is asked.
    GameConnectionManager::SendClientLog(
        ClientLogCode::ID::FAILED_SHARE, JsonConverter(), [retry, finish](const GameResponseParam&) {
            const auto code = static_cast<std::int32_t>(ClientLogCode::ID::FAILED_SHARE);
            const std::string text = MsgManager::GetText("MSG_ID_GAME_ERROR_CONNECTION_EXPLAIN");
            // The buttons exclude each other: the first starts the post anew and leaves the
            // callback to that attempt, the second ends it with nullopt.
            const auto window = UIErrorWindow::CreateUI(
                {.mode = UIErrorWindow::BTN_MODE::TWO,
                 .title = MsgManager::SafeGetText("MSG_ID_GAME_ERROR_FACEBOOK_TITLE", "Facebook Error"),
                 .text = MsgManager::ReplaceName(text, std::to_string(code)),
                 .firstText = MsgManager::SafeGetText("MSG_ID_GAME_ERROR_RETRY", "Retry"),
                 .firstAction = retry,
                 .secondText = FrequentlyUsedWords::FREQUENTLY_USED_WORKS(FrequentlyUsedWords::ID::CENCEL),
                 .secondAction = [finish] { finish(std::nullopt); }});
            // Without a window no button could end the attempt, and the callback would never run.
            if (!window) finish(std::nullopt);  // another error has the screen
        });
}

// ---- Payments

void FacebookManager::Payment(const std::string& requestID, const std::string& productURL,
                              std::function<void(FacebookPaymentResult)> callback) {
    if (!isLoggedIn()) return;
    // Pay takes the product first and the request second, the reverse of this method. Both are
    // strings, so the compiler wouldn't notice a swap.
    sdk_->Pay(productURL, requestID, [callback](const DialogAnswer& answer) { OnPayment(answer, callback); });
}

void FacebookManager::OnPayment(const DialogAnswer& answer,
                                const std::function<void(FacebookPaymentResult)>& callback) {
    // Text that is no JSON object gives an empty record, which has no response: it counts as
    // failed, is reported, and still reaches the callback.
    const auto result = Read(answer.text).As<FacebookPaymentResult>();
    // Cancelling counts as an error too, so it is taken out here: code "1383010" passes the first
    // test, fails the second, and isn't reported.
    if (result.isError() && !result.isCancelled()) {
        GameConnectionManager::SendClientLog(ClientLogCode::ID::WEBGL_PURCHASE_FAILED, JsonConverter(result));
    }
    if (callback) callback(result);
}

// ---- Statistics

void FacebookManager::Log(const std::string& eventName, const Form& parameters) {
    // Here nullopt means an event without a value, which differs from a value of 0.
    if (isLoggedIn()) sdk_->LogEvent(eventName, std::nullopt, parameters);
}
void FacebookManager::Log(const std::string& eventName, float value, const Form& parameters) {
    if (isLoggedIn()) sdk_->LogEvent(eventName, value, parameters);
}

void FacebookManager::AppEvent_LevelUp(std::int32_t level) {
    // Form values are text, so level 12 goes out as "12".
    Log("fb_mobile_level_achieved", {{"fb_level", std::to_string(level)}});
}
void FacebookManager::AppEvent_TutorialCompleted(const std::string& step) {
    Log("fb_mobile_tutorial_completion", {{"fb_content_id", step}});
}
void FacebookManager::AppEvent_UnlockedAchievement(const std::string& achievementID) {
    Log("fb_mobile_achievement_unlocked", {{"fb_content_id", achievementID}});
}
void FacebookManager::AppEvent_GameProgress(const std::string& step) {
    // A name of the game's own, unlike the predefined fb_mobile_ events above.
    Log("GameProgress", {{"fb_content_id", step}});
}

}  // namespace Kd521
