// Whom the player can ask to come into the room. Whoever has been asked disappears from the list.
#pragma once

#include "data/gift/RoomRequests.h"
#include "data/social/FriendPlayerData.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "social/UIUserProfileButton.h"
#include "ui/widget/lists/UISimpleScrollView.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

// OnClickButton() starts Request() and does not wait for it. SearchID has to be set before the
// button can be tapped, which InitContent() of the row does.
class UIInviteRoomButton : public UICommonButton {
public:
    std::string SearchID;  // who is asked

protected:
    void OnClickButton() override { Request(); }

private:
    Task<void> Request();
};

class UIInviteRoomSelectContent : public SceneObjectBase {
public:
    // baseDepth is the depth of the scroll view's panel; the row takes the three depths above it.
    void InitContent(const IUserBasicParam& user, std::int32_t baseDepth);
    void SetDragScrollView(const ObjectRef& area, const Ref<BoxCollider>& collider);

    std::string SearchID;

private:
    Ref<Panel> contentPanel, iconMaskPanel, iconFramePanel;
    Ref<UIUserProfileButton> profileButton;
    Ref<Label> nameLabel;
    Ref<UIFacebookIcon> facebookIcon;
    Ref<UIInviteRoomButton> inviteButton;

    TEMPLATE_FIELDS(UIInviteRoomSelectContent, contentPanel, iconMaskPanel, iconFramePanel, profileButton,
                    nameLabel, facebookIcon, inviteButton)
};

class UIInviteRoomSelectWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "InviteRoomSelectWindow";
    using Friends = std::vector<Ref<FriendPlayerData>>;

    static void CreateUI(const JsonList<InvitableUserParam>& users);
    static void CreateUIForDebug(const Friends& friends);  // a list that stays as it is

    std::string windowName() const override { return WINDOW_NAME; }

private:
    // An empty list only switches on noUsersView and leaves the grid untouched. Otherwise the old
    // rows are cleared before the new ones are made.
    void CreateRequestContents(const Friends& friends);
    void InitObserver();
    // Only takes rows away. A friend who becomes invitable while the window is open gets no row
    // from it.
    void UpdateScrollViewContents();

    Ref<UISimpleScrollView> simpleScrollView;
    // Copied once for each cell; the copies are filled, the form itself is not.
    Ref<UIInviteRoomSelectContent> contentForm;
    ObjectRef dragScrollViewObject;
    Ref<BoxCollider> dragScrollViewCollider;
    Ref<ScrollView> scrollView;
    Ref<Panel> scrollViewPanel;
    ObjectRef noUsersView;
    // The rows built so far, added as their cells are filled. It is not among the template fields
    // because it starts empty in every window.
    RefList<UIInviteRoomSelectContent> contentList;

    TEMPLATE_FIELDS(UIInviteRoomSelectWindow, simpleScrollView, contentForm, dragScrollViewObject,
                    dragScrollViewCollider, scrollView, scrollViewPanel, noUsersView)
};

// Asks the server who could come, and opens the window.
class UIOpenInviteRoomSelectButton : public UICommonButton {
protected:
    void OnClickButton() override;

private:
    Task<void> Request();
    // Static, so it handles the answer without touching the button that asked.
    static void OnGetResponse(const GetInvitableFriendsResponseParam& answer);
};

}  // namespace Kd521
