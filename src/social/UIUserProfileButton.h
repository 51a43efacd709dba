// Opens the profile of a player. Each row that shows somebody carries one.
#pragma once

#include <optional>

#include "data/social/UserProfileParam.h"
#include "social/UIFacebookIcon.h"
#include "ui/widget/buttons/UICommonButton.h"

namespace Kd521 {

class UIUserProfileButton : public UICommonButton {
public:
    // Opens the profile of the player of this device until somebody else is named.
    void SetUserSearchID(std::string searchID);
    // Opens the profile of a row's player: others are asked for once, the own profile may be changed.
    void ShowPlayer(std::string searchID, bool isMe);
    std::string searchID() const;
    // For rows that were made after the layer of buttons that they belong to.
    void RegisterButton();

    bool enableDataCaching = true;   // asks the server only once for another player
    bool allowEdit = true;           // the own profile may be changed from here
    bool IsInFriendRequest = false;  // the row asks something itself, so the profile changes no friendship

protected:
    void OnClickButton() override;

private:
    void Open(const UserProfileParam& profile);
    void OnClose(const UserProfileParam& opened, const UserProfileParam& edited);

    std::optional<std::string> searchID_;
    UserProfileParam profileData_{nullptr};  // as the player has seen it last
};

// The player's own face.
class UIUserProfileMenuButton : public UIUserProfileButton {
protected:
    void OnStart() override;

private:
    Ref<UIFacebookIcon> facebookIcon;

    TEMPLATE_FIELDS(UIUserProfileMenuButton, facebookIcon)
};

}  // namespace Kd521
