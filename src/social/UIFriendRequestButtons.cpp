/*
 * Buttons that answer a friend request, and one that fetches the requests and shows them. Both
 * answering buttons follow one path: a click calls SendAPIIfNeeded, SendAsync waits for the
 * server, IsSuccess judges the answer, and ChangeWork updates Work::FriendRequests() only after a
 * success. UIFriendRequestWindow watches the count of that same store and drops rows whose request
 * is no longer in it. The fetching button therefore fills the store before it opens the window.
 */
#include "social/UIFriendRequestButtons.h"

#include "data/GameDataManager.h"
#include "data/Work.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/social/WorkFriendList.h"
#include "data/social/WorkIngameFriendRequests.h"
#include "engine/FieldReader.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"
#include "social/UIFriendRequestWindow.h"
#include "social/UIProfileRelationButtons.h"

namespace Kd521 {

REGISTER_COMPONENT(UIAcceptFriendRequestButton)
REGISTER_COMPONENT(UIRejectFriendRequestButton)
REGISTER_COMPONENT(UIGetFriendRequestsButton)

bool AbstractUIReactFriendRequestButton::IsSuccess(const GameResponseParam& answer) {
    // False covers two cases. Without a usable result nothing is shown here, while a result that
    // reports failure opens a window with the text from the subclass's GetFailedMessage.
    const auto result = answer.result<RelationResponseParam>();
    if (!result || result.isEmpty()) return false;
    if (!result.isSuccess()) FailedMessage::DisplayFailedWindow(GetFailedMessage(answer));
    return result.isSuccess();
}

// ---- Yes

void UIAcceptFriendRequestButton::SendAPIIfNeeded() {
    if (!SearchID.empty()) SendAsync();
}

// A request in return accepts the other player's.
Task<void> UIAcceptFriendRequestButton::SendAsync() {
    const GameResponseParam answer =
        co_await GameConnectionManager::SendFriendRequestWithWaitForOrderAsync(SearchID);
    if (!IsSuccess(answer)) co_return;
    Work::friends()->AddFriendFromRelationAPI(answer.result<SendFriendRequestResponseParam>().userData());
    Work::lobby()->IsFriendListUpdatedWithRelationAPI = true;
    // Comes last, after the friend list and the lobby flag are set, because the window takes away
    // the row with this button once the request has left the store.
    ChangeWork();
}

void UIAcceptFriendRequestButton::ChangeWork() {
    Work::FriendRequests()->AcceptFriendRequest(SearchID);
}

std::string UIAcceptFriendRequestButton::GetFailedMessage(const GameResponseParam& answer) {
    return FailedMessage::Create(
        answer, "MSG_ID_GAME_ACCEPT_FRIEND_REQUEST_FAILED",
        {{"ALREADY_FRIEND", "MSG_ID_GAME_ACCEPT_FRIEND_REQUEST_FAILED_ALREADY_FRIEND"},
         {"FRIEND_MAX", "MSG_ID_GAME_ACCEPT_FRIEND_REQUEST_FAILED_LIMIT_MY_FRIEND_COUNT"}});
}

// ---- No

void UIRejectFriendRequestButton::SendAPIIfNeeded() {
    if (!SearchID.empty()) SendAsync();
}

Task<void> UIRejectFriendRequestButton::SendAsync() {
    if (IsSuccess(co_await GameConnectionManager::RejectFriendRequetWithWaitForOrderAsync(SearchID)))
        ChangeWork();
}

void UIRejectFriendRequestButton::ChangeWork() {
    Work::FriendRequests()->RejectFriendRequest(SearchID);
}

std::string UIRejectFriendRequestButton::GetFailedMessage(const GameResponseParam& answer) {
    return FailedMessage::Create(
        answer, "MSG_ID_GAME_REJECT_FRIEND_REQUEST_FAILED",
        {{"ALREADY_REJECTED", "MSG_ID_GAME_REJECT_FRIEND_REQUEST_FAILED_ALREADY_REJECTED"}});
}

// ---- All requests

void UIGetFriendRequestsButton::OnStart() {
    UICommonButton::OnStart();
    if (!GameDataManager::IsEnableGameFlag(GameParamType::ID::ENABLE_INGAME_FRIEND))
        object().SetActive(false);
}

Task<void> UIGetFriendRequestsButton::OpenAsync() {
    const GameResponseParam answer = co_await GameConnectionManager::GetFriendRequestsWithWaitForOrderAsync();
    const auto result = answer.result<GetFriendRequestsResponseParam>();
    // Without a result the window still opens, with no rows, and the stored requests stay as they
    // were.
    if (!result) {
        UIFriendRequestWindow::CreateUI({});
        co_return;
    }
    // Stored before the window opens, since RemoveAnswered checks each row against this store and
    // would drop a row whose ID is missing there.
    Work::FriendRequests()->SetFriendRequests(result.requestedUserList());
    UIFriendRequestWindow::CreateUI(Work::FriendRequests()->GetFriendRequestList());
}

}  // namespace Kd521
