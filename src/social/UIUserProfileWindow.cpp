/*
 * Opens a profile window, gives its content a separate copy to work on, and passes on what the
 * content holds at closing. The caller's own record stays as it was.
 */
#include "social/UIUserProfileWindow.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIUserProfileWindow)

Ref<UIUserProfileWindow> UIUserProfileWindow::CreateUI(const std::string& directory,
                                                       const std::string& windowName,
                                                       const UserProfileParam& data, bool allowEdit,
                                                       bool isInFriendRequest, const OnClose& onClose) {
    const auto window = UICommonWindow::CreateUI<UIUserProfileWindow>(
        windowName, {.parentDirectory = directory, .foregroundParticle = true});
    // The callback is not registered in this case, so the caller learns of the failure only from
    // the null result.
    if (!window) return nullptr;
    const auto content = window->profileContent;
    // Without data the content gets an empty profile, not a null one.
    content->InitContent(data ? data.Copy<UserProfileParam>() : UserProfileParam(), allowEdit,
                         isInFriendRequest);
    if (onClose) window->onClose.AddOnce([content, onClose] { onClose(content->Data()); });
    return window;
}

}  // namespace Kd521
