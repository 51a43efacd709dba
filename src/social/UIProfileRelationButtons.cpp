/*
 * Buttons that change the relation to the player of a profile, and the failure messages they share
 * with the friend request buttons. SetProfileData stores the profile and starts InitObserver,
 * which keeps a button's visibility or state in step with the data. A click leads to SendAsync,
 * some buttons asking the player first; the server's answer goes through IsSuccess, and
 * ChangeProfile follows only a success. The like button turns this round: it changes the profile
 * at once and takes the change back if no answer comes.
 */
#include "social/UIProfileRelationButtons.h"

#include "data/GameDataManager.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/social/WorkFriendList.h"
#include "engine/FieldReader.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"
#include "ui/dialog/UIConfirmWindow.h"
#include "ui/dialog/UISimpleMessageWindow.h"

namespace Kd521 {

REGISTER_COMPONENT(UIAddFriendWithProfileDataButton)
REGISTER_COMPONENT(UIDeleteFriendWithProfileDataButton)
REGISTER_COMPONENT(UIBlockUserWithProfileDataButton)
REGISTER_COMPONENT(UIUnblockUserWithProfileDataButton)
REGISTER_COMPONENT(UILikeProfileWithProfileDataButton)
REGISTER_COMPONENT(UIBlockRelationLabel)

namespace {

std::string MessageOf(std::string_view id) {
    return MsgManager::GetText(id);
}

Task<bool> AskPlayerAsync(std::string messageID) {
    return UIConfirmWindow::CreateUIAsync(MessageOf(messageID), MessageOf("MSG_ID_GAME_COMMON_BTN_OK"));
}

}  // namespace

// ---- What all buttons do

std::string FailedMessage::Create(const GameResponseParam& answer, const char* messageID,
                                  std::initializer_list<Reason> reasons) {
    // The general message always comes first, followed by a blank line and the reason whose code
    // equals the server's. FRIEND_MAX thus adds the text about the full friend list, while an
    // unlisted code or a missing result leaves only the general message.
    const auto result = answer.result<RelationResponseParam>();
    std::string text = MessageOf(messageID) + "\n\n";
    for (const auto& [code, reasonID] : reasons) {
        if (result && result.result() == code) text += MessageOf(reasonID);
    }
    return text;
}

void FailedMessage::DisplayFailedWindow(const std::string& text) {
    UISimpleMessageWindow::CreateUI({.text = text, .btnText = MessageOf("MSG_ID_GAME_COMMON_BTN_OK")});
}

void AbstractUISendAPIWithProfileDataButton::SetProfileData(const UserProfileParam& data) {
    profileData_ = data;
    // Empty data is stored but starts no observer, so the button then stays as it was.
    if (data && !data.isEmpty()) InitObserver();
}

void AbstractUISendAPIWithProfileDataButton::SetProfileData(const UserProfileParam& data,
                                                            bool isInFriendRequest) {
    // Must be set before the call below, because that call may run InitObserver, whose visibility
    // condition reads this flag straight away.
    isInFriendRequest_ = isInFriendRequest;
    SetProfileData(data);
}

void AbstractUISendAPIWithProfileDataButton::ShowWhile(std::function<bool()> holds) {
    // Sets the state at once instead of waiting for the first change. The condition has to be
    // called here, before the next line moves it away.
    object().SetActive(holds());
    Watch(*this, std::move(holds)).Subscribe([this](bool isShown) { object().SetActive(isShown); });
}

bool AbstractUISendAPIWithProfileDataButton::IsSuccess(const GameResponseParam& answer) {
    const auto result = answer.result<RelationResponseParam>();
    // No usable result counts as a failure without a message. Only a refusal by the server is
    // explained to the player.
    if (!result || result.isEmpty()) return false;
    if (!result.isSuccess()) FailedMessage::DisplayFailedWindow(GetFailedMessage(answer));
    return result.isSuccess();
}

// ---- Friends

void UIAddFriendWithProfileDataButton::InitObserver() {
    ShowWhile([this] {
        // Adding and deleting are opposites in isFollowee and share the other conditions, so at
        // most one of the two is visible. During a friend request both are hidden, since the
        // request has its own buttons.
        return !profileData_.isFollowee() && !profileData_.IsBlockRelation() &&
               !profileData_.IsFacebookFriend() && !isInFriendRequest_;
    });
}

void UIAddFriendWithProfileDataButton::SendAPIIfNeeded() {
    if (profileData_.searchID().empty()) return;
    const std::int64_t most = GameDataManager::GetParam(GameParamType::ID::INGAME_FRIEND_COUNT_MAX, 50);
    // Checked before sending, so a full list costs no request. With a limit of 50, 49 in-game
    // friends still allow one more, and 50 bring up the message. The server can still refuse with
    // FRIEND_MAX.
    if (std::ranges::distance(Work::friends()->GetIngameFriends()) < most)
        SendAsync();
    else
        FailedMessage::DisplayFailedWindow(
            MessageOf("MSG_ID_GAME_SEND_FRIEND_REQUEST_FAILED_LIMIT_MY_FRIEND_COUNT"));
}

Task<void> UIAddFriendWithProfileDataButton::SendAsync() {
    const GameResponseParam answer =
        co_await GameConnectionManager::SendFriendRequestWithWaitForOrderAsync(profileData_.searchID());
    if (!IsSuccess(answer)) co_return;
    Work::friends()->AddFriendFromRelationAPI(answer.result<SendFriendRequestResponseParam>().userData());
    // Tells the lobby that the friend list was changed by a relation request. Deleting a friend
    // sets it too, blocking does not.
    Work::lobby()->IsFriendListUpdatedWithRelationAPI = true;
    ChangeProfile();
}

std::string UIAddFriendWithProfileDataButton::GetFailedMessage(const GameResponseParam& answer) {
    return FailedMessage::Create(
        answer, "MSG_ID_GAME_SEND_FRIEND_REQUEST_FAILED",
        {{"ALREADY_FRIEND", "MSG_ID_GAME_SEND_FRIEND_REQUEST_FAILED_ALREADY_FRIEND"},
         {"FRIEND_MAX", "MSG_ID_GAME_SEND_FRIEND_REQUEST_FAILED_LIMIT_MY_FRIEND_COUNT"}});
}

void UIDeleteFriendWithProfileDataButton::InitObserver() {
    ShowWhile([this] {
        return profileData_.isFollowee() && !profileData_.IsBlockRelation() &&
               !profileData_.IsFacebookFriend() && !isInFriendRequest_;
    });
}

Task<void> UIDeleteFriendWithProfileDataButton::SendAsync() {
    // Copied before the waits, so that the question and the request concern the same player even
    // if the button is given another profile meanwhile.
    const std::string searchID = profileData_.searchID();
    // The order matters: with no ID the player is not even asked, and nothing is sent unless the
    // player agrees.
    if (searchID.empty() || !co_await AskPlayerAsync("MSG_ID_GAME_DELETE_FRIEND_CONFIRM")) co_return;
    if (!IsSuccess(co_await GameConnectionManager::DeleteFriendWithWaitForOrderAsync(searchID))) co_return;
    Work::friends()->DeleteFriendFromRelationAPI(searchID);
    Work::lobby()->IsFriendListUpdatedWithRelationAPI = true;
    ChangeProfile();
}

std::string UIDeleteFriendWithProfileDataButton::GetFailedMessage(const GameResponseParam& answer) {
    return FailedMessage::Create(answer, "MSG_ID_GAME_DELETE_FRIEND_FAILED",
                                 {{"ALREADY_DELETED", "MSG_ID_GAME_DELETE_FRIEND_FAILED_ALREADY_DELETED"}});
}

// ---- Players whom one does not want to meet

void UIBlockUserWithProfileDataButton::InitObserver() {
    // Any block relation hides this button, whereas unblocking needs isBlocking. Facebook friends
    // can be neither blocked nor unblocked here.
    ShowWhile([this] { return !profileData_.IsBlockRelation() && !profileData_.IsFacebookFriend(); });
}

Task<void> UIBlockUserWithProfileDataButton::SendAsync() {
    const std::string searchID = profileData_.searchID();
    if (searchID.empty() || !co_await AskPlayerAsync("MSG_ID_GAME_BLOCK_USER_CONFIRM")) co_return;
    if (IsSuccess(co_await GameConnectionManager::BlockUserWithWaitForOrderAsync(searchID))) ChangeProfile();
}

std::string UIBlockUserWithProfileDataButton::GetFailedMessage(const GameResponseParam& answer) {
    return FailedMessage::Create(answer, "MSG_ID_GAME_BLOCK_USER_FAILED",
                                 {{"ALREADY_BLOCKED", "MSG_ID_GAME_BLOCK_USER_FAILED_ALREADY_BLOCKED"}});
}

void UIUnblockUserWithProfileDataButton::InitObserver() {
    ShowWhile([this] { return profileData_.isBlocking() && !profileData_.IsFacebookFriend(); });
}

Task<void> UIUnblockUserWithProfileDataButton::SendAsync() {
    const std::string searchID = profileData_.searchID();
    // Unlike blocking, this is sent without asking the player first.
    if (searchID.empty()) co_return;
    if (IsSuccess(co_await GameConnectionManager::UnBlockUserWithWaitForOrderAsync(searchID)))
        ChangeProfile();
}

std::string UIUnblockUserWithProfileDataButton::GetFailedMessage(const GameResponseParam& answer) {
    return FailedMessage::Create(
        answer, "MSG_ID_GAME_UNBLOCK_USER_FAILED",
        {{"ALREADY_UNBLOCKED", "MSG_ID_GAME_UNBLOCK_USER_FAILED_ALREADY_UNBLOCKED"}});
}

void UIBlockRelationLabel::SetProfileData(const UserProfileParam& data) {
    profileData_ = data;
    // Without data or label nothing is watched, so the callback below can use the label without
    // checking it.
    if (!data || data.isEmpty() || !blockingLabel) return;
    Watch(*this, [data] {
        return data.isBlocking() && !data.IsFacebookFriend();
    }).Subscribe([this](bool isBlocking) { blockingLabel->SetActive(isBlocking); });
}

// ---- Likes

// Sets the button in each frame, since others may enable it.
void UILikeProfileWithProfileDataButton::InitObserver() {
    if (profileData_.isLiked() && !profileData_.IsMyProfile() && animator) animator->Play("shineNt");
    WatchEachFrame(*this, [this] {
        const bool canLike = !profileData_.isLiked() && !profileData_.IsMyProfile();
        // Acts only when the button disagrees with canLike: prohibited though a like is possible,
        // or free though it is not. In the two other cases SetEnable is not called, which spares
        // needless calls in each frame.
        if (button() && button()->IsProhibited() == canLike) button()->SetEnable(canLike);
    });
}

void UILikeProfileWithProfileDataButton::SendAPIIfNeeded() {
    if (!profileData_ || profileData_.isEmpty() || profileData_.isLiked()) return;
    // The like is shown before the server has answered, so the tap takes effect at once. An
    // already liked profile was turned away above, so a second tap adds nothing.
    ChangeProfile();
    ShowCount();
    button()->Disable(true);
    SendAsync();
}

Task<void> UILikeProfileWithProfileDataButton::SendAsync() {
    const GameResponseParam answer =
        co_await GameConnectionManager::LikeProfileAsync(profileData_.searchID());
    const auto result = answer.result<RelationResponseParam>();
    // Only a missing answer takes the like back. A refusal such as ALREADY_LIKED shows its message
    // and leaves the profile marked as liked.
    if (!result || result.isEmpty())
        FailedChange();
    else if (alive())
        IsSuccess(answer);
}

void UILikeProfileWithProfileDataButton::FailedChange() {
    // Reverses the early change, for example from 8 likes back to 7. Clearing isLiked also lets
    // the check in each frame enable the button again, so the player can retry.
    profileData_.set_likeCount(profileData_.likeCount() - 1);
    profileData_.set_isLiked(false);
    if (alive()) ShowCount();
}

void UILikeProfileWithProfileDataButton::ShowCount() {
    if (likeCountLabel) likeCountLabel->SetText(std::to_string(profileData_.likeCount()));
}

std::string UILikeProfileWithProfileDataButton::GetFailedMessage(const GameResponseParam& answer) {
    return FailedMessage::Create(answer, "MSG_ID_GAME_LIKE_PROFILE_FAILED",
                                 {{"ALREADY_LIKED", "MSG_ID_GAME_LIKE_PROFILE_FAILED_ALREADY_LIKED"}});
}

}  // namespace Kd521
