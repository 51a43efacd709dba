/*
 * Fetches a player's profile on a tap, opens it, and saves the player's own changes when it
 * closes. OnClickButton reaches Open either at once, with the record kept from last time, or after
 * the server's answer; closing the window leads to OnClose. profileData_ carries the record from
 * one tap to the next.
 */
#include "social/UIUserProfileButton.h"

#include "data/Work.h"
#include "data/player/UserAccountWork.h"
#include "data/player/WorkUserInfo.h"
#include "data/slot/WorkSlot.h"
#include "engine/FieldReader.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"
#include "social/UIUserProfileWindow.h"
#include "ui/dialog/UIWaitForOrderWindow.h"
#include "ui/window/ControlManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UIUserProfileButton)
REGISTER_COMPONENT(UIUserProfileMenuButton)

void UIUserProfileButton::SetUserSearchID(std::string searchID) {
    searchID_ = std::move(searchID);
    // The kept record belongs to the player before; without this the next tap could show the wrong
    // profile.
    profileData_ = nullptr;
}

void UIUserProfileButton::ShowPlayer(std::string searchID, bool isMe) {
    enableDataCaching = !isMe;
    allowEdit = isMe;
    SetUserSearchID(std::move(searchID));
}

std::string UIUserProfileButton::searchID() const {
    // An id that was set but is empty does not fall back to the own account: it is returned as it
    // is, and the tap does nothing.
    if (searchID_) return *searchID_;
    return Work::account() ? Work::account()->searchID() : "";
}

void UIUserProfileButton::RegisterButton() {
    const auto& control = ControlManager::instance();
    if (!button() || !control) return;
    control->AddButton(button());
    if (const auto collider = button()->object().GetComponent<BoxCollider>())
        control->AddBoxCollider(collider);
}

void UIUserProfileButton::OnClickButton() {
    const std::string id = searchID();
    if (id.empty()) return;
    if (Work::slot()) Work::slot()->ProhibitSlotButton();
    // The own profile changes in other places as well, and is saved as it stands here.
    const bool isOwn = id == Work::userInfo()->searchID();
    if (profileData_ && enableDataCaching && !isOwn) return Open(profileData_);

    UIWaitForOrderWindow::CreateUI();
    // The button can be gone when the answer comes, so it is checked first. The waiting window is
    // closed before that, in either case.
    GameConnectionManager::GetUserProfileData(id, [self = Ref(this)](const GameResponseParam& answer) {
        UIWaitForOrderWindow::CloseUI();
        if (self) self->Open(answer.result<UserProfileParam>());
    });
}

void UIUserProfileButton::Open(const UserProfileParam& profile) {
    // An answer without a profile opens nothing.
    if (!profile) return;
    // The profile as it was opened stays in the callback, so that OnClose can compare it with the
    // edited copy.
    const Callback<UserProfileParam> onClose = [self = Ref(this), profile](UserProfileParam edited) {
        self->OnClose(profile, edited);
    };
    if (searchID() == Work::userInfo()->searchID())
        UIUserProfileWindow::CreateMyProfileUI(profile, allowEdit, false, onClose);
    else
        UIUserProfileWindow::CreateOthersProfileUI(profile, allowEdit, IsInFriendRequest, onClose);
}

void UIUserProfileButton::OnClose(const UserProfileParam& opened, const UserProfileParam& edited) {
    // Keeps what the player left in the window, as a separate copy, so the next tap shows the
    // changes without asking the server.
    if (enableDataCaching || profileData_) profileData_ = edited.Copy<UserProfileParam>();
    // Compares the editable parts as JSON text. A favorite slot changed from "A" to "B" makes the
    // texts differ; closing without a change leaves them equal, and nothing is sent.
    const bool isChanged = edited.IsMyProfile() && opened.editableProps() && edited.editableProps() &&
                           opened.editableProps().ToJSON() != edited.editableProps().ToJSON();
    if (!isChanged) return;
    // A record of the player that came meanwhile does not have these changes yet.
    Work::userInfo()->set_favoriteCardID(edited.editableProps().favoriteCardID());
    Work::userInfo()->set_favoriteSlotID(edited.editableProps().favoriteSlotID());
    // The empty callback means that the answer is not looked at; the local record has its new
    // values already.
    GameConnectionManager::SaveUserEditableProfileData(JsonConverter(edited.editableProps()), {});
}

void UIUserProfileMenuButton::OnStart() {
    UIUserProfileButton::OnStart();
    if (facebookIcon && Work::userInfo()) facebookIcon->Init(Work::userInfo()->facebookID());
}

}  // namespace Kd521
