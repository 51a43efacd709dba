/*
 * Keeps the rounds of the quick tournament in rounds_ by ranking id, and the results of ended
 * rounds in rewards_. UpdateRanking stores each answer of the server and makes its round the
 * played one; until the next answer, AddPlayerScore counts the player's own score here. A result
 * enters through RegistRewardBuffers, which can hold its chips in an acting buffer of Work::chip()
 * under the ranking id as text. ReleaseRewardBuffers frees those chips and drops the result, and
 * OnGetRewardBuffers drops the round. The list on the screen is driven by the canUpdate flag of
 * each group.
 */
#include "data/event/WorkQuickTournament.h"

#include "data/Work.h"
#include "data/player/WorkUserInfo.h"
#include "data/slot/WorkSlot.h"
#include "data/store/WorkChip.h"

namespace Kd521 {

void WorkQuickTournament::Init() {
    playingRankingID_ = rewardRankingID_ = NoRrankingID;
    needRegrouping_ = false;
    rounds_.clear();
    rewards_.clear();
}

// Gives nullptr for an unknown id, so callers test the result. The pointer leads into rounds_ and
// must not be kept beyond the erasing of that round.
const WorkQuickTournament::Round* WorkQuickTournament::Find(std::int32_t rankingID) const {
    const auto round = rounds_.find(rankingID);
    return round == rounds_.end() ? nullptr : &round->second;
}

// ---- Answers of the server

void WorkQuickTournament::UpdateRanking(const QuickTournamentResponse& response) {
    if (!response || response.isEmpty()) return;
    const Round* const played = Find(playingRankingID_);
    // Copied as text because the stored response is overwritten below. It stays empty when no
    // round was played yet, and then no regrouping is reported.
    const std::string before = played && played->response ? played->response.groupID() : "";
    // Must run while playingRankingID_ still holds the old id. If round 7 was played in group "A",
    // an answer for 7 with group "B" gives true; an answer for round 8 gives false, since a new
    // round naturally has a new group.
    needRegrouping_ =
        !before.empty() && before != response.groupID() && response.rankingID() == playingRankingID_;

    playingRankingID_ = response.rankingID();
    Round& round = rounds_[playingRankingID_];
    round.response = response;
    if (needRegrouping_ || round.group.users.empty()) {
        round.group.CreateSorted(response.entrants());
    } else {
        // The empty id exempts nobody: the server's score replaces the player's locally counted
        // one too.
        round.group.TakeScores(response.entrants(), "");
        // AddNew returns without ranking when no entrant is missing, so the new scores are ranked
        // here first.
        round.group.Rank();
        round.group.AddNew(response.entrants());
    }
    round.group.canUpdate = true;
}

// ---- Rewards

// A second round that ends before the first one's result was shown lets the first one's chips appear.
void WorkQuickTournament::RegistRewardBuffers(const QuickTournamentResultParam& result) {
    if (!result || result.isEmpty()) return;
    // The id is remembered at once, and `last` keeps the previous one for the comparison below.
    const std::int32_t last = std::exchange(lastRewardRankingID_, result.rankingID());
    if (result.isToldAgain() && result.rankingID() == last) return;
    // Only one result is current at a time. Its chips are released before rewardRankingID_ moves
    // on, as the old id would otherwise be lost.
    if (rewardRankingID_ != result.rankingID() && GetCurrentRewardParam()) {
        ReleaseRewardBuffers(rewardRankingID_);
        rounds_.erase(rewardRankingID_);
    }
    rewardRankingID_ = result.rankingID();
    rewards_.insert_or_assign(rewardRankingID_, result);
    // A repeated result whose id differs from the last one is still stored for showing, but no
    // chips are held back for it.
    if (!result.isToldAgain())
        Work::chip()->RegistActingBuffer(std::to_string(rewardRankingID_), result.chip());
}

void WorkQuickTournament::ReleaseRewardBuffers(std::int32_t rankingID) {
    const std::string key = std::to_string(rankingID);
    // Read before the release, because the slot is told the same amount afterwards.
    const std::int64_t chips = Work::chip()->GetActingBuffer(key);
    Work::chip()->ReleaseActingBuffer(key);
    Work::slot()->NotifyChipWarning();
    Work::slot()->AddBufferToFreeSpinningChip(chips);
    rewards_.erase(rankingID);
}

// Frees only the chips. The result and rewardRankingID_ stay, so GetCurrentRewardParam still finds
// what has to be shown.
void WorkQuickTournament::ReleaseRewardBeforeResult() {
    Work::chip()->ReleaseActingBuffer(std::to_string(rewardRankingID_));
}

// Clears the current reward id whichever id is passed. The entry in rewards_ is not touched here;
// ReleaseRewardBuffers removes it.
void WorkQuickTournament::OnGetRewardBuffers(std::int32_t rankingID) {
    rewardRankingID_ = NoRrankingID;
    rounds_.erase(rankingID);
    getReward_ = true;
}

QuickTournamentResultParam WorkQuickTournament::GetCurrentRewardParam() const {
    const auto reward = rewards_.find(rewardRankingID_);
    return reward == rewards_.end() ? nullptr : reward->second;
}

// ---- Between answers

void WorkQuickTournament::AddPlayerScore(const RankingKeyParameter& key, std::int64_t value) {
    // This check also guarantees that the round and its player exist, which the lines below use
    // without testing.
    if (!IsValidRanking(key)) return;
    RankGroup& group = Find(key.RankingID)->group;
    group.player->SetRankScore(SaturatedSum(group.player->rankScore(), value));
    group.Rank();
    group.canUpdate = true;
}

void WorkQuickTournament::AddUsers(const RankingKeyParameter& key, const Entrants& entrants) {
    Round* const round = Find(key.RankingID);
    // An empty group is left alone, so that UpdateRanking later builds it sorted with
    // CreateSorted.
    if (round && !round->group.users.empty()) round->group.AddNew(entrants);
}

void WorkQuickTournament::CreateWorkRankUser(const RankingKeyParameter& key,
                                             const GroupRankingUserParam& entrant) {
    Round* const round = Find(key.RankingID);
    // Rank 1 is only a placeholder until UpdateAllUsersRank is called. An entrant whose search id
    // is already in the group is skipped.
    if (round && !round->group.Find(entrant.user().searchID())) round->group.Add(entrant, 1);
}

void WorkQuickTournament::UpdateAllUsersRank(const RankingKeyParameter& key) {
    if (const Round* const round = Find(key.RankingID)) round->group.Rank();
}

void WorkQuickTournament::UpdateAllUsersScore(const RankingKeyParameter& key, bool canUpdatePlayerScore,
                                              const Entrants& entrants) {
    if (Round* const round = Find(key.RankingID)) {
        // Without permission the player's own id is passed, and the score counted here survives.
        // Ranks are not renewed; that takes UpdateAllUsersRank.
        round->group.TakeScores(entrants, canUpdatePlayerScore ? "" : Work::userInfo()->searchID());
    }
}

void WorkQuickTournament::OnUpdateUI(const RankingKeyParameter& key) {
    if (Round* const round = Find(key.RankingID)) round->group.canUpdate = false;
}

void WorkQuickTournament::SetPlayerFavoriteCard(const std::string& cardID) {
    for (auto& [id, round] : rounds_) {
        // The player is the same object as the one in the group's users, so the list sees the new
        // card as well.
        if (round.group.player) round.group.player->SetFavoriteCardID(cardID);
    }
}

// ---- Questions

QuickTournamentResponse WorkQuickTournament::GetCurrentPlayingRankingParam() const {
    const Round* const round = Find(playingRankingID_);
    return round ? round->response : nullptr;
}

bool WorkQuickTournament::IsValidRanking(const RankingKeyParameter& key) const {
    const Round* const round = Find(key.RankingID);
    return round && round->response && round->response.IsInTerm() && round->group.player;
}

bool WorkQuickTournament::IsNeedRankingEndPlayUpdate() const {
    const QuickTournamentResponse round = GetCurrentPlayingRankingParam();
    // Stays true for an ended round until UpdateRanking stores a response that has not ended.
    return IsEnableGameFlag() && round && !round.isEmpty() && round.IsEnded();
}

const RankUsers& WorkQuickTournament::GetWorkRankUserList(const RankingKeyParameter& key) const {
    // Static because a reference is returned, which has to outlive the call.
    static const RankUsers none;
    const Round* const round = Find(key.RankingID);
    return round ? round->group.users : none;
}

Ref<WorkRankUser> WorkQuickTournament::GetPlayer(const RankingKeyParameter& key) const {
    const Round* const round = Find(key.RankingID);
    return round ? round->group.player : nullptr;
}

bool WorkQuickTournament::CanUpdate() const {
    const Round* const round = Find(playingRankingID_);
    return round && round->group.canUpdate;
}

}  // namespace Kd521
