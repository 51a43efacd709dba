// What one player sees of another, or of oneself.
//
// Relations are the viewer's: "isFollowee" is somebody on the viewer's list. AddFriend and the other changes
// reach this record alone, not the server.
#pragma once

#include "core/JsonConverter.h"

namespace Kd521 {

// How often a player has come first, second and third.
class UserRankHistoryParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    // Ranks count from 1; GetRankCount takes 1 off to get the index into the list.
    static constexpr std::int32_t RANK_FIRST = 1;
    static constexpr std::int32_t RANK_SECOND = 2;
    static constexpr std::int32_t RANK_THIRD = 3;

    // With "DAILY" holding 5, 3, 1, RANK_SECOND gives 3. A missing or empty list gives 0.
    std::int32_t GetDailyRankCount(std::int32_t rank) const { return GetRankCount("DAILY", rank); }
    std::int32_t GetEventWorldRankCount(std::int32_t rank) const { return GetRankCount("EVENT", rank); }

private:
    std::int32_t GetRankCount(const char* key, std::int32_t rank) const;
};

// What players choose themselves.
class EditableProps : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, favoriteCardID)
    JSON_FIELD(std::string, favoriteSlotID)
};

class UserProfileParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;
    // The inherited constructors do not run this body, so only a record made without arguments is
    // given empty editableProps here.
    UserProfileParam() { set_editableProps(EditableProps()); }

    // The key for IsMyProfile and IsFriend. IsFacebookFriend needs facebookID as well.
    JSON_FIELD(std::string, searchID)
    JSON_FIELD(std::string, facebookID)
    JSON_FIELD(std::string, name)
    JSON_LOOSE(std::int32_t, stageNum)
    JSON_LOOSE(std::int32_t, vipLevel)
    JSON_FIELD(UserRankHistoryParam, rankings)
    JSON_LOOSE(std::int64_t, startDate)  // Unix milliseconds
    JSON_LOOSE(std::int32_t, allFriendCount, "friendCount")
    JSON_FIELD(std::int32_t, likeCount)
    JSON_FIELD(std::int32_t, maxRound)
    JSON_LOOSE(std::int32_t, consecuitiveLoginDays)
    JSON_LOOSE(std::int32_t, totalLoginDays)
    JSON_FIELD(EditableProps, editableProps)
    JSON_FIELD(bool, isFollowee)
    JSON_FIELD(bool, isFollower)
    JSON_FIELD(bool, isLiked)
    JSON_FIELD(bool, isBlocking)
    JSON_FIELD(bool, isBlocked)

    std::int32_t daily1stCount() const { return Daily(UserRankHistoryParam::RANK_FIRST); }
    std::int32_t daily2ndCount() const { return Daily(UserRankHistoryParam::RANK_SECOND); }
    std::int32_t daily3rdCount() const { return Daily(UserRankHistoryParam::RANK_THIRD); }
    std::int32_t eventWorld1stCount() const { return EventWorld(UserRankHistoryParam::RANK_FIRST); }
    std::int32_t eventWorld2ndCount() const { return EventWorld(UserRankHistoryParam::RANK_SECOND); }
    std::int32_t eventWorld3rdCount() const { return EventWorld(UserRankHistoryParam::RANK_THIRD); }

    bool IsMyProfile() const;
    // Asks the player's friend list, not isFollowee. AddFriend and DeleteFriend change only the
    // flags, so the two can differ until WorkFriendList is changed as well.
    bool IsFriend() const;
    bool IsFacebookFriend() const;
    // True whichever side has blocked the other.
    bool IsBlockRelation() const { return isBlocked() || isBlocking(); }

    // Sets the viewer's side alone; isFollower stays as it was, whereas DeleteFriend clears both.
    void AddFriend() { set_isFollowee(true); }
    void DeleteFriend();
    // Also drops the relation in both directions, so a blocked player is neither followee nor
    // follower.
    void BlockUser();
    // Adds one on each call, whether or not isLiked is set already.
    void LikeProfile();

private:
    // The rankings can be absent or empty; both count as 0 for each rank, so the getters above
    // need no check by their callers.
    bool hasRankings() const { return rankings() && !rankings().isEmpty(); }
    std::int32_t Daily(std::int32_t rank) const {
        return hasRankings() ? rankings().GetDailyRankCount(rank) : 0;
    }
    std::int32_t EventWorld(std::int32_t rank) const {
        return hasRankings() ? rankings().GetEventWorldRankCount(rank) : 0;
    }
};

// --- a new name ---

class EditUserNameParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, newUserName)
};

// The name comes back under "newName", not under the key of the request. When success is false,
// the two reason fields are the ones to read.
class EditUserNameResponse : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(bool, success)
    JSON_FIELD(std::string, newUserName, "newName")  // as it is from now on
    JSON_FIELD(std::string, faildReasonMessageID, "messageID")
    JSON_FIELD(std::string, faildReasonMessage)
};

}  // namespace Kd521
