// Invites friends of the social network to the game: all that the player has ticked, at once.
#pragma once

#include "data/social/FacebookRecords.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextInput.h"
#include "ui/widget/lists/UISimpleScrollView.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UIFriendInviteWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "FriendInvite";
    static constexpr std::int32_t INVITE_MAX_NUM = 20;  // that one tap selects

    struct InvitableFriendData {
        static constexpr std::size_t MAX = 7;  // characters of a name
        std::string id;                        // the token by which the friend is invited
        std::string name;
        std::string picURL;
    };

    static Task<void> CreateUI();

    std::string windowName() const override { return WINDOW_NAME; }

protected:
    void UpdateInit() override;
    void UpdateStay() override;

private:
    // The steps of the setting up; those in between wait.
    enum SubStep : std::int32_t {
        BEGIN,
        CHECK_PERMISSION,
        WAIT_PERMISSION,
        ASK,
        WAIT_LIST,
        CREATE_LIST,
        CONNECT,
        END
    };

    struct SelectData {
        bool isVisible = false;
        bool isSelected = false;
        ObjectRef friendUI = {};  // its cell
        Ref<Sprite> checkUI = {};
        InvitableFriendData friendData = {};
    };

    void SetLabels();
    void CheckPermission();
    void ReLogin();
    void AskForFriends();
    void CreateList();
    void Connect();
    void CreateFriendUI(const UISimpleScrollView::Location& cell);
    SelectData* FindData(const std::string& id);

    void SetSelected(SelectData& data, bool isSelected);
    void OnClickSwitchBtn(const std::string& id);
    void SelectAll();
    void UpdateBtn();

    void OnChangeSendSearchField();
    void ApplyFilter(const std::string& part);

    void OnRequestBtn();
    void OnAppRequest(const FacebookAppRequestResponse& answer);

    // Sorted from Z to A. The list shows them from A to Z.
    std::vector<SelectData> selectedDataList;
    bool isSelectedNow = false;  // the player was writing in the last frame
    std::string shownPart_;      // what all names in the list contain

    Ref<Button> inviteButton, selectAllButton, displayFriendsButton;
    Ref<Label> titleLabel, explainLabel;
    Ref<UISimpleScrollView> scrollView;
    Ref<TextInput> searchField;
    ObjectRef friendForm;

    TEMPLATE_FIELDS(UIFriendInviteWindow, inviteButton, selectAllButton, displayFriendsButton, titleLabel,
                    explainLabel, scrollView, searchField, friendForm)
};

}  // namespace Kd521
