// The own profile: its owner can change the favourites, and guests their name.
#pragma once

#include "social/AbstractUIProfileContent.h"

namespace Kd521 {

class UIMyProfileContent : public AbstractUIProfileContent {
public:
    void InitContent(const UserProfileParam& data, bool allowEdit, bool isInFriendRequest) override;
    void InitFacebookFriendsCount() override;
    void InitIngameFriendsCount() override;

protected:
    void Reset() override;

private:
    using ButtonRef = Ref<Button>;

    void InitRenameButton(bool allowEdit);
    void SetButtonsTouchable(bool isTouchable);
    void WriteIngameFriends(std::int64_t allFriends);

    void OnClickFavoriteSlot();
    Task<void> OnClickFavoriteCard();
    void OnClickRename();

    ButtonRef favoriteCardSelectBtn, favoriteSlotSelectBtn, renameButton;
    ObjectRef renameObject;
    ObjectRef friendRequestRoot;  // leads to those who want to be friends

    TEMPLATE_FIELDS(UIMyProfileContent, favoriteCardSelectBtn, favoriteSlotSelectBtn, renameButton,
                    renameObject, friendRequestRoot)
};

}  // namespace Kd521
