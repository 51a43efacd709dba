/*
 * Sends one request to the server for a player known by id, then puts the button to rest. A click
 * passes the checks of the base class and goes on to the SendAPI of the concrete button, which
 * ends in Rest. Rest is a prohibition that the watcher set in OnStart renews until Wake is called.
 */
#include "social/UISendAPIWithSearchIDButtons.h"

#include "data/Work.h"
#include "data/social/WorkFriendList.h"
#include "engine/FieldReader.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"

namespace Kd521 {

REGISTER_COMPONENT(UIAddFriendWithSearchIDButton)
REGISTER_COMPONENT(UILikeProfileWithSearchIDButton)

void AbstractUISendAPIWithSearchIDButton::SetSearchID(const std::string& searchID) {
    isSended_ = isResting_ = false;
    searchID_ = searchID;
}

// A window that closes wakes all buttons of the scene, these too.
void AbstractUISendAPIWithSearchIDButton::OnStart() {
    UICommonButton::OnStart();
    // Rest makes this condition false again, so the next time the button is woken is noticed as
    // well.
    Watch(*this, [this] { return isResting_ && !button()->IsProhibited(); }).Subscribe([this](bool isAwake) {
        if (isAwake) Rest();
    });
}

void AbstractUISendAPIWithSearchIDButton::Rest() {
    isResting_ = true;
    button()->SetStateToProhibit(true, ButtonProhibitSource::ID::COMPONENT);
}

void AbstractUISendAPIWithSearchIDButton::Wake() {
    // Cleared before Enable, or the watcher could find a resting button enabled and prohibit it
    // again.
    isResting_ = false;
    button()->Enable();
}

void AbstractUISendAPIWithSearchIDButton::OnClickButton() {
    // The id is tested first, so a click without one does not use up the single send.
    if (searchID_.empty() || std::exchange(isSended_, true)) return;
    SendAPI();
}

void UIAddFriendWithSearchIDButton::SendAPI() {
    GameConnectionManager::SendFriendRequest(searchID(), [](const GameResponseParam& answer) {
        const auto result = answer.result<SendFriendRequestResponseParam>();
        if (result && result.isSuccess()) Work::friends()->AddFriendFromRelationAPI(result.userData());
    });
    // Does not wait for the answer: a request that fails leaves the button at rest too.
    Rest();
}

void UILikeProfileWithSearchIDButton::SendAPI() {
    GameConnectionManager::LikeProfileAsync(searchID());
    Rest();
}

}  // namespace Kd521
