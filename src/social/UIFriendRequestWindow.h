// Those who want to be friends. Whoever has got an answer disappears.
#pragma once

#include "data/social/FriendRecords.h"
#include "engine/ui/Label.h"
#include "social/UIFriendRequestButtons.h"
#include "social/UIUserProfileButton.h"
#include "ui/widget/lists/UISimpleScrollView.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

// One row of the window. InitContent hands the ID of the request to the row and its buttons, and
// SetDragScrollView links the buttons to the scroll view around them.
class UIFriendRequestContent : public SceneObjectBase {
public:
    void InitContent(const FriendRequestUserParam& request);
    void SetDragScrollView(const ObjectRef& area, const Ref<BoxCollider>& collider);

    // The key by which RemoveAnswered finds out whether the request is still stored.
    std::string SearchID;

private:
    Ref<UIUserProfileButton> profileButton;
    Ref<Label> nameLabel;
    Ref<UIFacebookIcon> facebookIcon;
    Ref<UIAcceptFriendRequestButton> approveButton;
    Ref<UIRejectFriendRequestButton> rejectButton;

    TEMPLATE_FIELDS(UIFriendRequestContent, profileButton, nameLabel, facebookIcon, approveButton,
                    rejectButton)
};

class UIFriendRequestWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "FriendRequest";

    static void CreateUI(const std::vector<FriendRequestUserParam>& requests);

    std::string windowName() const override { return WINDOW_NAME; }

private:
    void CreateRequestContents(const std::vector<FriendRequestUserParam>& requests);
    void InitObserver();
    void RemoveAnswered();

    Ref<UISimpleScrollView> simpleScrollView;
    // The row to copy: each cell of the scroll view gets its own copy.
    ObjectRef friendRequestForm;
    // Shown while the store holds no request.
    ObjectRef noRequestView;
    // The rows now shown. It is cleared before new ones are built, and RemoveAnswered shrinks it
    // together with the cells.
    RefList<UIFriendRequestContent> contentList;

    TEMPLATE_FIELDS(UIFriendRequestWindow, simpleScrollView, friendRequestForm, noRequestView)
};

}  // namespace Kd521
