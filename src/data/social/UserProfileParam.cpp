/*
 * Answers what the viewer wants to know of a profile by holding its ids against the player's own
 * record and friend lists, and keeps the relation flags of the record consistent when one of them
 * changes.
 */
#include "data/social/UserProfileParam.h"

#include "data/Work.h"
#include "data/player/WorkUserInfo.h"
#include "data/social/WorkFriendList.h"

namespace Kd521 {

// A list that is too short repeats its last number.
std::int32_t UserRankHistoryParam::GetRankCount(const char* key, std::int32_t rank) const {
    if (!ContainsKey(key)) return 0;
    const auto counts = Get<JsonList<std::int32_t>>(key);
    if (counts.empty()) return 0;
    // With counts 4 and 2, rank 3 gives index 2, clamped to 1, so the answer is 2. Rank 0 is
    // clamped to the first count.
    return counts[static_cast<std::size_t>(
        std::clamp(rank - 1, 0, static_cast<std::int32_t>(counts.size()) - 1))];
}

bool UserProfileParam::IsMyProfile() const {
    return searchID() == Work::userInfo()->searchID();
}
bool UserProfileParam::IsFriend() const {
    return Work::friends()->ContainsKey(searchID());
}
bool UserProfileParam::IsFacebookFriend() const {
    return Work::friends()->IsFacebookFriend(searchID(), facebookID());
}

void UserProfileParam::DeleteFriend() {
    set_isFollowee(false);
    set_isFollower(false);
}
void UserProfileParam::BlockUser() {
    set_isBlocking(true);
    DeleteFriend();
}
void UserProfileParam::LikeProfile() {
    set_likeCount(likeCount() + 1);
    set_isLiked(true);
}

}  // namespace Kd521
