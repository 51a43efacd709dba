// A player in a ranking, as lists and panels show one; and what the three rankings beside the reels have in
// common.
#pragma once

#include "data/event/RankingRecords.h"
#include "data/event/RankingRewardDataManager.h"
#include "data/player/AbstractPlayerData.h"

namespace Kd521 {

class WorkRankUser : public AbstractPlayerData {
public:
    ENUM(CONNECTION, NONE, GAME, FACEBOOK, GAME_AND_FACEBOOK)

    static constexpr std::size_t LAST_NAME_MAX = 7;  // characters

    static Ref<WorkRankUser> Create() { return AbstractPlayerData::Create<WorkRankUser>(); }
    static Ref<WorkRankUser> Create(std::string name, std::int64_t score, std::int32_t rank,
                                    std::string facebookID, std::string searchID, std::string favoriteCardID);
    void Init() override;

    CONNECTION connection = CONNECTION::NONE;  // to the player
    std::int32_t rank = 0;                     // counted by the client, 1 is the best
    const std::string& lastName() const { return lastName_; }
    RankingRewardParamData rankingRewardData() const;  // what this rank wins in the ranking of the day

    void SetRankUserData(const GroupRankingUserParam& entrant, std::int32_t itsRank);
    void SetRank(std::int32_t value) { rank = value; }
    void SetRankScore(std::int64_t score) { set_rankScore(score); }
    void SetLastName(const std::string& name);
    void SetLastLoginTime100Nano(std::int64_t ticks);

    bool isGameFriend() const override { return connection > CONNECTION::NONE; }
    bool isFacebookFriend() const override { return connection > CONNECTION::GAME; }
    bool isGameAndFacebookFriend() const { return connection > CONNECTION::FACEBOOK; }
    void set_isGameFriend(bool isFriend) override;
    void set_isFacebookFriend(bool isFriend) override;

private:
    std::string lastName_;  // at most LAST_NAME_MAX long
};

using RankUsers = std::vector<Ref<WorkRankUser>>;

// Which ranking is meant. Each kind reads the fields that it needs.
struct RankingKeyParameter {
    std::string EventID = {};
    std::string RankingType = {};
    std::int32_t RankingID = 0;
};

// The members of a group as they are kept between two answers of the server, and what all rankings do with
// them.
struct RankGroup {
    using Entrants = JsonList<GroupRankingUserParam>;

    RankUsers users;
    Ref<WorkRankUser> player;  // none until the player has been among them
    bool canUpdate = false;    // the list on the screen is older

    Ref<WorkRankUser> Find(const std::string& searchID) const;
    void Add(const GroupRankingUserParam& entrant, std::int32_t rank);
    void CreateSorted(const Entrants& entrants);  // from the best to the last
    // Adds entrants who are not known yet, but only while there are fewer users than entrants.
    void AddNew(const Entrants& entrants);
    // The user whose id is `ownID` keeps the score that was counted here.
    void TakeScores(const Entrants& entrants, const std::string& ownID);
    // Sets the ranks, and returns the users from the best to the last. Equal scores get ranks one after
    // another, in the order of `users`.
    RankUsers Rank() const;
};

class IRankingManageable {
public:
    using Entrants = RankGroup::Entrants;

    virtual ~IRankingManageable() = default;
    virtual void AddPlayerScore(const RankingKeyParameter& key, std::int64_t value) = 0;
    virtual void AddUsers(const RankingKeyParameter& key, const Entrants& entrants) = 0;  // those who are new
    virtual void CreateWorkRankUser(const RankingKeyParameter& key, const GroupRankingUserParam& entrant) = 0;
    virtual void UpdateAllUsersRank(const RankingKeyParameter& key) = 0;
    virtual void UpdateAllUsersScore(const RankingKeyParameter& key, bool canUpdatePlayerScore,
                                     const Entrants& entrants) = 0;
    virtual void OnUpdateUI(const RankingKeyParameter& key) = 0;  // the list has been drawn
    virtual void SetPlayerFavoriteCard(const std::string& cardID) = 0;
};

// The names of pictures that go with a rank.
class RankingUtil {
public:
    static std::string GetRankIconSpriteName(std::int32_t rank) {
        constexpr const char* CROWNS[] = {"GoldCrown", "SilverCrown", "BronzeCrown"};
        return 1 <= rank && rank <= 3 ? CROWNS[rank - 1] : "4thCrown";
    }
    static std::string GetRankNumberSpriteName(std::int32_t rank) { return fmt::format("s_rnk{:03}", rank); }
    static std::string GetCrownSpriteName(std::int32_t rank) { return fmt::format("s_rnkBg{:02}", rank); }
};

}  // namespace Kd521
