// Rankings as the server sends them: the lists of the leaderboards, and the groups that play against each
// other beside the reels.
#pragma once

#include "core/TimeUtil.h"
#include "data/event/RankingTypes.h"
#include "data/player/UserRecords.h"

namespace Kd521 {

class WorkRankUser;

// ---- Entrants

class AbstractRankingUserParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LOOSE(std::string, name)
    JSON_LOOSE(std::string, facebookID)
    JSON_LOOSE(std::string, searchID)
    JSON_LOOSE(std::int32_t, rank)
    JSON_FIELD(std::string, favoriteCardID, "cardID")
};

class ScoreRankingUserParam : public AbstractRankingUserParam {
public:
    using AbstractRankingUserParam::AbstractRankingUserParam;

    JSON_LOOSE(std::int64_t, score)
};

class StageProgressRankingUserParam : public AbstractRankingUserParam {
public:
    using AbstractRankingUserParam::AbstractRankingUserParam;

    std::int32_t Progress() const { return Get("progress"); }
    std::int64_t score() const { return Progress(); }
    std::int64_t ClearTime() const {  // UTC ticks
        return TimeUtil::ToDateTime100Nano(Get("updatedDate"));
    }
    bool HasClearTime() const { return Get<std::int64_t>("updatedDate") > 0; }
};

// A member of the player's group.
class GroupRankingUserParam : public ScoreRankingUserParam {
public:
    using ScoreRankingUserParam::ScoreRankingUserParam;

    // Made from the entrant's own fields when the server sends none.
    UserDataParam user() const;
    void set_user(const UserDataParam& user) {
        if (user) Add("user", user);
    }
};

// ---- Lists

template <class T>
class AbstractRankingListParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, rankingType)  // a name of StageEventRankingType
    JSON_FIELD(std::int32_t, rankingID)   // of the daily lists: 0 is today, 1 the day before
    JSON_FIELD(JsonList<T>, entrants)
};

using ScoreRankingListParam = AbstractRankingListParam<ScoreRankingUserParam>;
using StageProgressRankingListParam = AbstractRankingListParam<StageProgressRankingUserParam>;

class GroupRankingListParam : public AbstractRankingListParam<GroupRankingUserParam> {
public:
    using AbstractRankingListParam::AbstractRankingListParam;

    JSON_FIELD(std::int32_t, groupRank)  // 0: the player is in no group
    JSON_FIELD(std::int64_t, start)      // Unix milliseconds
    JSON_FIELD(std::int64_t, end)

    bool IsInTerm() const;  // both ends included
    bool IsEnded() const;
};

// ---- The leaderboards

class LeaderBoardRequestParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(bool, isEvent)
    JSON_FIELD(std::string, eventID)
};

class EventRankingRequestParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, eventID)
    JSON_FIELD(std::string, type)  // a name of RankingGroupType
};

class LeaderBoardResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(JsonConverter, groupRankingList)  // of several kinds, told apart by "rankingType"

    // None when the answer has no such list.
    JsonConverter payoutRanking() const { return Find(StageEventRankingType::ID::TOTAL_PAYOUT); }
    JsonConverter itemCollectRanking() const { return Find(StageEventRankingType::ID::ITEM_COLLECT); }

private:
    JsonConverter Find(StageEventRankingType::ID type) const;
};

// How many of the best, and of how many days ago.
class RankingOfDaysParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;
    RankingOfDaysParam() {
        set_count(0);
        set_past(0);
    }

    JSON_LOOSE(std::int32_t, count)
    JSON_LOOSE(std::int32_t, past)
};
class GetChipBalanceRankingRequest : public RankingOfDaysParam {
public:
    using RankingOfDaysParam::RankingOfDaysParam;
};
class GetTotalPayoutRankingRequest : public RankingOfDaysParam {
public:
    using RankingOfDaysParam::RankingOfDaysParam;
};

// ---- The groups beside the reels

class DailyGroupRankingResponse : public GroupRankingListParam {
public:
    using GroupRankingListParam::GroupRankingListParam;

    JSON_FIELD(std::string, eventID)  // empty for the ranking of a day
};

class EventGroupRankingResponse : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, eventID)
    JSON_LIST(GroupRankingListParam, groupRankingList)  // one for each type
    JSON_FIELD(std::int64_t, end)                       // Unix milliseconds
    JSON_FIELD(bool, isGrouped)                         // the player has been given a group
};

// A finished round of the quick tournament.
class QuickTournamentResultParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int64_t, chip)  // in the balance already
    JSON_FIELD(std::int32_t, winCount)
    JSON_FIELD(std::int32_t, rank)
    JSON_LIST(JsonConverter, users)  // in their final order, with their "payout"
    JSON_FIELD(std::int32_t, rankingID)
    JSON_FIELD(bool, isToldAgain)  // the server repeats the result; its chips were paid before

    std::int32_t GetRoundNum() const { return winCount() + 1; }
    Ref<WorkRankUser> GetPlayer() const;  // none when the player is not among `users`
};

class QuickTournamentResponse : public GroupRankingListParam {
public:
    using GroupRankingListParam::GroupRankingListParam;

    JSON_FIELD(std::int32_t, winCount)              // rounds won so far
    JSON_FIELD(QuickTournamentResultParam, result)  // of the round that has ended since the last update
    JSON_FIELD(float, rewardScale)
    JSON_FIELD(std::string, groupID)

    std::int32_t GetRoundNum() const { return winCount() + 1; }
};

}  // namespace Kd521
