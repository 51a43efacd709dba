// Opens the profile of a player. Each row that shows somebody carries one.
#pragma once

#include "ui/widget/UICommonButton.h"

namespace Kd521 {

// Not open yet: a click does nothing before there are profiles.
class UIUserProfileButton : public UICommonButton {
public:
    // Of the player of this device until somebody else is named.
    void SetUserSearchID(std::string searchID) { searchID_ = std::move(searchID); }
    const std::string& searchID() const { return searchID_; }
    // For rows that were made after the layer of buttons that they belong to.
    void RegisterButton();

    bool enableDataCaching = true;   // asks the server only once
    bool allowEdit = true;           // the own profile may be changed from here
    bool IsInFriendRequest = false;  // the row asks for a friendship, so the profile offers none

protected:
    void OnClickButton() override {}

private:
    std::string searchID_;

    TEMPLATE_FIELDS(UIUserProfileButton)
};

}  // namespace Kd521
