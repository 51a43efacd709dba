// The profile of the player, or of somebody else.
#pragma once

#include "social/AbstractUIProfileContent.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UIUserProfileWindow : public UICommonWindow {
public:
    static constexpr const char* Directory = "Message/Profile/";
    static constexpr const char* MyProfileName = "MyProfileWindow";
    static constexpr const char* OthersProfileName = "OthersProfileWindow";

    // Shows a copy. When the window closes, the callback gets it with all that the player has changed.
    using OnClose = Callback<UserProfileParam>;
    static Ref<UIUserProfileWindow> CreateMyProfileUI(const UserProfileParam& data, bool allowEdit,
                                                      bool isInFriendRequest, const OnClose& onClose) {
        return CreateUI(Directory, MyProfileName, data, allowEdit, isInFriendRequest, onClose);
    }
    static Ref<UIUserProfileWindow> CreateOthersProfileUI(const UserProfileParam& data, bool allowEdit,
                                                          bool isInFriendRequest, const OnClose& onClose) {
        return CreateUI(Directory, OthersProfileName, data, allowEdit, isInFriendRequest, onClose);
    }
    static Ref<UIUserProfileWindow> CreateUI(const std::string& directory, const std::string& windowName,
                                             const UserProfileParam& data, bool allowEdit,
                                             bool isInFriendRequest, const OnClose& onClose);

private:
    Ref<AbstractUIProfileContent> profileContent;

    TEMPLATE_FIELDS(UIUserProfileWindow, profileContent)
};

}  // namespace Kd521
