// The ranking of the day among the players of one group: whoever wins the most chips at the machines. The
// server counts; between its answers the player's own wins are added here, so that the list beside the reels
// moves at once.
#pragma once

#include <functional>

#include "core/WorkBase.h"
#include "data/event/WorkRankUser.h"
#include "engine/Callback.h"

namespace Kd521 {

class GameResponseParam;

class WorkDailyGroupRanking : public WorkBase, public IRankingManageable {
public:
    void Init() override;
    void Clear() { group_.users.clear(); }  // the player's own entrant stays known

    // Takes what the server tells during a play. A new ranking, and the first one, build the list anew; else
    // the player's own score can stay as it was counted here. The callback runs only when the same ranking
    // goes on.
    void UpdateRanking(const DailyGroupRankingResponse& response, bool canUpdatePlayerScore, bool canUpdateUI,
                       const std::function<void()>& callback = {}, bool canResetUI = false);
    // Asks for a ranking that has ended, and tells whether it is there.
    void RankUpdateFromRankingID(Callback<bool> callback, std::int32_t rankingID);

    void AddPlayerTotalPayoutScore(std::int64_t chips) { AddPlayerScore({}, chips); }
    void AddBonusGameScore(std::int64_t chips);  // also when the ranking has ended during the game
    void UpdateUserRank() { group_.users = group_.Rank(); }

    // --- the ranking ---
    std::int32_t id() const { return id_; }
    std::int32_t rankId() const { return rankId_; }
    std::int64_t startTime() const { return startTime_; }                      // Unix milliseconds
    std::int64_t endTime() const { return endTime_; }                          // the same
    const std::string& eventID() const { return eventID_; }                    // of an event that has ended
    bool isOfItems() const { return isOfItems_; }                              // items count, not chips
    const RankUsers& workRankUsers() const { return group_.users; }            // from the best to the last
    const Ref<WorkRankUser>& workRankPlayer() const { return group_.player; }  // none without a rank
    bool isValid() const { return !isNull() && isTimeValid() && isRankingEntry(); }
    bool isTimeValid() const;
    bool isNull() const { return id_ < 1; }
    bool isRankingEntry() const { return groupRank_ != 0; }
    bool isChangedRankId() const { return rankId_ != preRankId_; }

    // --- what the lists on the screen follow ---
    bool canUpdate() const { return group_.canUpdate; }
    bool canResetUI = false;  // the list is another one; a view that has built itself anew lowers this
    void OnUpdateUI() { group_.canUpdate = false; }

    void AddPlayerScore(const RankingKeyParameter& key, std::int64_t value) override;
    void AddUsers(const RankingKeyParameter& key, const Entrants& entrants) override;
    void CreateWorkRankUser(const RankingKeyParameter& key, const GroupRankingUserParam& entrant) override;
    void UpdateAllUsersRank(const RankingKeyParameter& key) override { UpdateUserRank(); }
    void UpdateAllUsersScore(const RankingKeyParameter& key, bool canUpdatePlayerScore,
                             const Entrants& entrants) override;
    void OnUpdateUI(const RankingKeyParameter& key) override { OnUpdateUI(); }
    void SetPlayerFavoriteCard(const std::string& cardID) override;

private:
    static constexpr std::size_t MOST_TO_ADD_TO = 5;  // a longer list takes nobody in

    void TakeTerm(const DailyGroupRankingResponse& response);
    void CreateUsers(const Entrants& entrants);
    void OnGetGroupRanking(const GameResponseParam& response, const Callback<bool>& callback);

    std::int32_t id_ = 0;
    std::int32_t rankId_ = 0;
    std::int32_t preRankId_ = 0;
    std::int32_t groupRank_ = 0;
    std::int64_t startTime_ = 0;
    std::int64_t endTime_ = 0;
    std::string eventID_;
    bool isOfItems_ = false;
    RankGroup group_;
};

}  // namespace Kd521
