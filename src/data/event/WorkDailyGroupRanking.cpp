/*
 * Holds the ranking of the day for one group: its term, its entrants and the player's own score.
 * An answer of the server goes through TakeTerm first, and its entrants then either rebuild the
 * list or bring new scores into it. Between answers the player's wins are added to the same group,
 * and UpdateUserRank puts the list in order again. UpdateRanking tells the views through
 * canResetUI of a new list and through group_.canUpdate of a changed one.
 */
#include "data/event/WorkDailyGroupRanking.h"

#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"

namespace Kd521 {

void WorkDailyGroupRanking::Init() {
    id_ = rankId_ = preRankId_ = groupRank_ = 0;
    startTime_ = endTime_ = 0;
    Clear();
}

bool WorkDailyGroupRanking::isTimeValid() const {
    const std::int64_t now = TimeUtil::utcTicks();
    // The start belongs to the term and the end does not. With both times 0, as after Init, no
    // moment can fulfil both halves, so the ranking counts as closed.
    return TimeUtil::ToDateTime100Nano(startTime_) <= now && now < TimeUtil::ToDateTime100Nano(endTime_);
}

// ---- Answers of the server

void WorkDailyGroupRanking::TakeTerm(const DailyGroupRankingResponse& response) {
    groupRank_ = response.groupRank();
    id_ = rankId_ = response.rankingID();
    startTime_ = response.start();
    endTime_ = response.end();
    eventID_ = response.eventID();
    isOfItems_ = response.rankingType() == StageEventRankingType::ItemCollect;
}

void WorkDailyGroupRanking::CreateUsers(const Entrants& entrants) {
    for (const GroupRankingUserParam entrant : entrants) {
        if (!group_.Find(entrant.searchID())) group_.Add(entrant, 1);
    }
    UpdateUserRank();
}

void WorkDailyGroupRanking::UpdateRanking(const DailyGroupRankingResponse& response,
                                          bool canUpdatePlayerScore, bool canUpdateUI,
                                          const std::function<void()>& callback, bool isResetAllowed) {
    if (!response) return;
    // Must come before TakeTerm, which overwrites rankId_. If the id goes from 7 to 8, the two
    // differ and an existing list is rebuilt; if 8 comes again, both are 8 and the scores are only
    // updated.
    preRankId_ = rankId_;
    TakeTerm(response);
    if (const Entrants entrants = response.entrants()) {
        if (isChangedRankId() && !group_.users.empty()) {
            Clear();
            canResetUI = canUpdateUI;
            return CreateUsers(entrants);
        }
        if (group_.users.empty()) {
            canResetUI = isResetAllowed;
            return CreateUsers(entrants);
        }
        UpdateAllUsersScore({}, canUpdatePlayerScore, entrants);
        // AddUsers ranks again only when the answer has more entrants than the list, so the new
        // scores are ranked here first.
        UpdateUserRank();
        AddUsers({}, entrants);
        group_.canUpdate = canUpdateUI;
    }
    if (callback) callback();
}

void WorkDailyGroupRanking::RankUpdateFromRankingID(Callback<bool> callback, std::int32_t rankingID) {
    GameConnectionManager::GetGroupRankingDirect(
        rankingID, [work = Ref(this), callback = std::move(callback)](const GameResponseParam& response) {
            work->OnGetGroupRanking(response, callback);
        });
}

void WorkDailyGroupRanking::OnGetGroupRanking(const GameResponseParam& response,
                                              const Callback<bool>& callback) {
    if (!response || response.isError()) return callback(false);
    if (const auto ranking = response.result<DailyGroupRankingResponse>()) {
        TakeTerm(ranking);
        if (const Entrants entrants = ranking.entrants()) {
            Clear();
            for (const GroupRankingUserParam entrant : entrants) group_.Add(entrant, 1);
            UpdateUserRank();
        }
    }
    callback(true);
}

// ---- Between answers

void WorkDailyGroupRanking::AddPlayerScore(const RankingKeyParameter&, std::int64_t value) {
    if (!isValid()) return;
    if (const auto& player = group_.player) player->SetRankScore(SaturatedSum(player->rankScore(), value));
    UpdateUserRank();
    group_.canUpdate = true;
}

void WorkDailyGroupRanking::AddBonusGameScore(std::int64_t chips) {
    if (!group_.player) return;
    group_.player->SetRankScore(SaturatedSum(group_.player->rankScore(), chips));
    UpdateUserRank();
}

void WorkDailyGroupRanking::AddUsers(const RankingKeyParameter&, const Entrants& entrants) {
    if (group_.users.size() >= entrants.size()) return;
    for (const GroupRankingUserParam entrant : entrants) {
        // The size is tested before each entrant. A list of 4 that meets 8 entrants, 4 of them
        // new, grows to 5 and then to 6, and the rest are left out.
        if (group_.users.size() <= MOST_TO_ADD_TO) CreateWorkRankUser({}, entrant);
    }
    UpdateUserRank();
}

void WorkDailyGroupRanking::CreateWorkRankUser(const RankingKeyParameter&,
                                               const GroupRankingUserParam& entrant) {
    if (!group_.Find(entrant.searchID())) group_.Add(entrant, 1);
}

void WorkDailyGroupRanking::UpdateAllUsersScore(const RankingKeyParameter&, bool canUpdatePlayerScore,
                                                const Entrants& entrants) {
    // The id names the entrant whose score stays as it was counted here; an empty one exempts
    // nobody. It is also empty without a player, who would have no id to read.
    group_.TakeScores(entrants, canUpdatePlayerScore || !group_.player ? "" : group_.player->searchID());
}

void WorkDailyGroupRanking::SetPlayerFavoriteCard(const std::string& cardID) {
    if (group_.player) group_.player->SetFavoriteCardID(cardID);
}

}  // namespace Kd521
