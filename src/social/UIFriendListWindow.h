// The panel of the lobby with the player's friends. A tap on its button sorts them by something else.
#pragma once

#include "core/MsgSetterForUILabel.h"
#include "data/Work.h"
#include "data/social/WorkFriendList.h"
#include "engine/motion/Tween.h"
#include "social/UIFriendListUserContent.h"
#include "ui/widget/lists/UISimpleScrollView.h"
#include "ui/window/Base_Varn.h"

namespace Kd521 {

class UIFriendListWindow : public UIBase_Varn {
public:
    // To be called once, when the lobby is there; the panel does it itself when nobody else does.
    void Init() override;

    Task<void> UpdateFriendListAsync();
    Task<void> ForceResetAsync();  // asks the server anew
    void OnClickSortButton();
    void OnClickSynchronizeButton();

protected:
    void OnStart() override;
    void SetCallback() override;

private:
    using Friends = std::vector<WorkFriendList::Friend>;

    Task<void> InitAsync();
    void ObserveLobby();
    void OnFriendsAllowed() { ForceResetAsync(); }
    void OnRelationChanged() { ReCreateContents(GetSortedFriendList()); }

    // Fills the list at once; its layout and its bars follow in the next two frames.
    Routine CreateAllFriendsCoroutine();
    void ReCreateContents(const Friends& friends);
    void AllocateRows(const Friends& friends);
    void RemoveRows();
    void CreatePlayerContent();
    Ref<UIFriendListUserContent> CreateRow(const ObjectRef& place, AbstractPlayerData& player);
    void UpdateContents();
    void UpdateSortLabel();
    void SetShown(const char* name, bool isShown);
    void EndLoading();

    static bool IsGuestWithoutFriends();
    static bool CanMakeFriends();
    Friends GetSortedFriendList() const { return Work::friends()->GetSortedFriendList(sortType_); }

    ObjectRef contentForm_;
    Ref<MsgSetterForUILabel> sortTypeLabel_;  // on the button
    Ref<UISimpleScrollView> simpleScrollView_;
    Ref<PositionTween> tweenPosition_;
    Ref<Button> synchronizeButton_;
    Ref<Button> sortButton_;

    FriendSortType::ID sortType_ = FriendSortType::ID::TOTAL_CHIP;
    RefList<UIFriendListUserContent> contents_;   // rows that have been seen
    Ref<UIFriendListUserContent> playerContent_;  // never scrolls
    std::string eventItemMessageID_;

    TEMPLATE_FIELDS(UIFriendListWindow, contentForm_, sortTypeLabel_, simpleScrollView_, tweenPosition_,
                    synchronizeButton_, sortButton_)
};

}  // namespace Kd521
