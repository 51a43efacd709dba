// The rankings of stage events among the players of one group: chips won, and items collected. Those of
// several events can be known at once.
#pragma once

#include <functional>

#include "core/WorkBase.h"
#include "data/event/WorkRankUser.h"

namespace Kd521 {

class WorkEventGroupRanking : public WorkBase, public IRankingManageable {
public:
    void Init() override { events_.clear(); }

    // Takes what the server tells during a play; the player's own score can stay as it was counted here.
    void UpdateRanking(const EventGroupRankingResponse& response, bool canUpdatePlayerScore,
                       const std::function<void()>& callback = {});

    // `eventID` is the map on which the player is; on the normal map nothing is counted.
    void AddPlayerTotalPayoutScore(const std::string& eventID, std::int64_t chips) {
        AddPlayerScore({eventID, StageEventRankingType::TotalPayout}, chips);
    }
    void AddPlayerItemCollectScore(const std::string& eventID, std::int64_t items) {
        AddPlayerScore({eventID, StageEventRankingType::ItemCollect}, items);
    }

    // --- the rankings; empty or none for what is not known ---
    const RankUsers& GetWorkRankUserList(const std::string& eventID, const std::string& rankingType) const;
    Ref<WorkRankUser> GetPlayer(const std::string& eventID, const std::string& rankingType) const;
    GroupRankingListParam GetGroupRankingParam(const std::string& eventID,
                                               const std::string& rankingType) const;
    EventGroupRankingResponse GetEventGroupRankingResponse(const std::string& eventID) const;
    bool IsGrouped(const std::string& eventID) const {
        return GetEventGroupRankingResponse(eventID).isGrouped();
    }
    std::int64_t GetEndTime(const std::string& eventID) const {  // Unix milliseconds
        return GetEventGroupRankingResponse(eventID).end();
    }
    // Whether the player takes part and the event still runs.
    bool IsValidRanking(const std::string& eventID, const std::string& rankingType) const;

    // --- what the list on the screen follows ---
    bool CanUpdateUI(const std::string& eventID, const std::string& rankingType) const;
    void OnCreateUI(const std::string& eventID, const std::string& rankingType) {
        Mark(eventID, rankingType, true);
    }
    void OnUpdateUI(const std::string& eventID, const std::string& rankingType) {
        Mark(eventID, rankingType, false);
    }
    static RankingKeyParameter GetRankingKeyParameter(const std::string& eventID,
                                                      const std::string& rankingType) {
        return {eventID, rankingType};
    }

    void AddPlayerScore(const RankingKeyParameter& key, std::int64_t value) override;
    void AddUsers(const RankingKeyParameter& key, const Entrants& entrants) override;
    void CreateWorkRankUser(const RankingKeyParameter& key, const GroupRankingUserParam& entrant) override;
    void UpdateAllUsersRank(const RankingKeyParameter& key) override;
    void UpdateAllUsersScore(const RankingKeyParameter& key, bool canUpdatePlayerScore,
                             const Entrants& entrants) override;
    void OnUpdateUI(const RankingKeyParameter& key) override { OnUpdateUI(key.EventID, key.RankingType); }
    void SetPlayerFavoriteCard(const std::string& cardID) override;

private:
    struct Ranking {
        GroupRankingListParam param{nullptr};
        RankGroup group;
    };
    struct Event {
        EventGroupRankingResponse response;
        Dictionary<std::string, Ranking> rankings;  // by type
    };
    const Ranking* Find(const std::string& eventID, const std::string& rankingType) const;
    Ranking* Find(const RankingKeyParameter& key) {
        return const_cast<Ranking*>(std::as_const(*this).Find(key.EventID, key.RankingType));
    }
    void Mark(const std::string& eventID, const std::string& rankingType, bool canUpdate) {
        if (Ranking* const ranking = Find({eventID, rankingType})) ranking->group.canUpdate = canUpdate;
    }

    Dictionary<std::string, Event> events_;
};

}  // namespace Kd521
