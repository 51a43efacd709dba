// The profile of somebody else, and what can be done about that player.
#pragma once

#include "social/AbstractUIProfileContent.h"

namespace Kd521 {

// Unlike the own profile, this one offers no editing: allowEdit is merely passed on to the base
// class, and the relation buttons do the work.
class UIOthersProfileContent : public AbstractUIProfileContent {
public:
    void InitContent(const UserProfileParam& data, bool allowEdit, bool isInFriendRequest) override;
    // Another player's Facebook friends are not counted here, so the display is removed.
    void InitFacebookFriendsCount() override { RemoveFacebookFriendsCount(); }
    // The plain total from the profile data, with no limit and no updates.
    void InitIngameFriendsCount() override { Write(ingameFriendCountLabel_, Data().allFriendCount()); }

protected:
    void Reset() override;

private:
    ObjectRef ingameRelationRoot, facebookFrinedRelationLabel;
    Ref<UIAddFriendWithProfileDataButton> addFriendButton;
    Ref<UIDeleteFriendWithProfileDataButton> deleteFriendButton;
    Ref<UIBlockUserWithProfileDataButton> blockUserButton;
    Ref<UIUnblockUserWithProfileDataButton> unblockUserButton;
    Ref<UIBlockRelationLabel> blockRelationLabel;

    TEMPLATE_FIELDS(UIOthersProfileContent, ingameRelationRoot, facebookFrinedRelationLabel, addFriendButton,
                    deleteFriendButton, blockUserButton, unblockUserButton, blockRelationLabel)
};

}  // namespace Kd521
