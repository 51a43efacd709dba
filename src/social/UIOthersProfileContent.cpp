/*
 * Fills the profile of another player and passes the profile data to the buttons for adding,
 * deleting, blocking and unblocking. Reset looks up the parts, and InitContent then hands them the
 * data, after which each button decides for itself when it is visible. Parts that were not found
 * are skipped.
 */
#include "social/UIOthersProfileContent.h"

#include "data/GameDataManager.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIOthersProfileContent)

void UIOthersProfileContent::Reset() {
    AbstractUIProfileContent::Reset();
    Find(ingameRelationRoot, "IngameRelation");
    Find(facebookFrinedRelationLabel, "FacebookFriend");
    addFriendButton = GetComponentInChildren<UIAddFriendWithProfileDataButton>(true);
    deleteFriendButton = GetComponentInChildren<UIDeleteFriendWithProfileDataButton>(true);
    blockUserButton = GetComponentInChildren<UIBlockUserWithProfileDataButton>(true);
    unblockUserButton = GetComponentInChildren<UIUnblockUserWithProfileDataButton>(true);
    blockRelationLabel = GetComponentInChildren<UIBlockRelationLabel>(true);
}

void UIOthersProfileContent::InitContent(const UserProfileParam& data, bool allowEdit,
                                         bool isInFriendRequest) {
    AbstractUIProfileContent::InitContent(data, allowEdit, isInFriendRequest);
    const bool canBeFriends = GameDataManager::IsEnableGameFlag(GameParamType::ID::ENABLE_INGAME_FRIEND);
    SafeSetActive(ingameRelationRoot, canBeFriends);
    // With in-game friends disabled the whole group is hidden and the buttons get no data, so they
    // start no observers.
    if (!canBeFriends) return;
    if (addFriendButton) addFriendButton->SetProfileData(data, isInFriendRequest);
    if (deleteFriendButton) deleteFriendButton->SetProfileData(data, isInFriendRequest);
    // Blocking and unblocking do not depend on an open friend request, so these two are not told
    // about it.
    if (blockUserButton) blockUserButton->SetProfileData(data);
    if (unblockUserButton) unblockUserButton->SetProfileData(data);
    if (blockRelationLabel) blockRelationLabel->SetProfileData(data);
    SafeSetActive(facebookFrinedRelationLabel, !IsOwnProfile() && data.IsFacebookFriend());
}

}  // namespace Kd521
