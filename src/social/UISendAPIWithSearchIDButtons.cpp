#include "social/UISendAPIWithSearchIDButtons.h"

#include "data/Work.h"
#include "data/social/WorkFriendList.h"
#include "engine/FieldReader.h"
#include "net/GameConnectionManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UIAddFriendWithSearchIDButton)
REGISTER_COMPONENT(UILikeProfileWithSearchIDButton)

void AbstractUISendAPIWithSearchIDButton::SetSearchID(const std::string& searchID) {
    isSended_ = false;
    searchID_ = searchID;
}

void AbstractUISendAPIWithSearchIDButton::OnClickButton() {
    if (searchID_.empty() || std::exchange(isSended_, true)) return;
    SendAPI();
}

void UIAddFriendWithSearchIDButton::SendAPI() {
    GameConnectionManager::SendFriendRequest(searchID(), [](const GameResponseParam& answer) {
        if (!answer || answer.isError()) return;
        const auto result = answer.result<SendFriendRequestResponseParam>();
        if (result && result.isSuccess()) Work::friends()->AddFriendFromRelationAPI(result.userData());
    });
    Rest();
}

void UILikeProfileWithSearchIDButton::SendAPI() {
    GameConnectionManager::LikeProfileAsync(searchID());
    Rest();
}

}  // namespace Kd521
