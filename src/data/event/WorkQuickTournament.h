// The quick tournament: short rounds in free play, one after another, each among a few players. The chips
// that a round has won are in the balance at once, and held back until its result has been shown.
#pragma once

#include "core/WorkBase.h"
#include "data/GameDataManager.h"
#include "data/event/WorkRankUser.h"
#include "engine/Reactive.h"

namespace Kd521 {

class WorkQuickTournament : public WorkBase, public IRankingManageable {
public:
    static constexpr std::int32_t NoRrankingID = 0;

    void Init() override;
    static bool IsEnableGameFlag() {
        return GameDataManager::IsEnableGameFlag(GameParamType::ID::ENABLE_QUICK_TOURNAMENT);
    }

    void UpdateRanking(const QuickTournamentResponse& response);  // what the server tells during a play
    void AddPlayerScore(std::int64_t chips) { AddPlayerScore(GetCurrentPlayingRankingKeyParameter(), chips); }

    // --- the round that is played ---
    std::int32_t PlayingRankingID() const { return playingRankingID_; }
    RankingKeyParameter GetCurrentPlayingRankingKeyParameter() const {
        return {.RankingID = playingRankingID_};
    }
    QuickTournamentResponse GetCurrentPlayingRankingParam() const;  // none without one
    bool IsInTerm() const { return IsValidRanking(GetCurrentPlayingRankingKeyParameter()); }
    bool IsValidRanking(const RankingKeyParameter& key) const;  // it runs, and the player takes part
    bool IsNeedRankingEndPlayUpdate() const;  // it has ended, and the server has not been heard since
    const RankUsers& GetWorkRankUserList() const {
        return GetWorkRankUserList(GetCurrentPlayingRankingKeyParameter());
    }
    const RankUsers& GetWorkRankUserList(const RankingKeyParameter& key) const;
    Ref<WorkRankUser> GetPlayer(const RankingKeyParameter& key) const;

    // --- the round that has ended, until its result has been shown ---
    std::int32_t RewardRankingID() const { return rewardRankingID_; }  // NoRrankingID without one
    QuickTournamentResultParam GetCurrentRewardParam() const;          // none without one
    void RegistRewardBuffers(const QuickTournamentResultParam& result);
    void ReleaseRewardBuffers(std::int32_t rankingID);  // its chips appear in the balance
    void ReleaseRewardBeforeResult();                   // ... before its result is shown
    void OnGetRewardBuffers(std::int32_t rankingID);    // the round is forgotten
    // Raised when the round is forgotten; the list beside the reels lowers it.
    Reactive<bool>& GetRewardReactiveProperty() { return getReward_; }

    // --- what the list on the screen follows ---
    bool CanUpdate() const;
    bool NeedRegrouping() const { return needRegrouping_; }  // the player is in another group now
    void OnUpdateUI() { OnUpdateUI(GetCurrentPlayingRankingKeyParameter()); }

    void AddPlayerScore(const RankingKeyParameter& key, std::int64_t value) override;
    void AddUsers(const RankingKeyParameter& key, const Entrants& entrants) override;
    void CreateWorkRankUser(const RankingKeyParameter& key, const GroupRankingUserParam& entrant) override;
    void UpdateAllUsersRank(const RankingKeyParameter& key) override;
    void UpdateAllUsersScore(const RankingKeyParameter& key, bool canUpdatePlayerScore,
                             const Entrants& entrants) override;
    void OnUpdateUI(const RankingKeyParameter& key) override;
    void SetPlayerFavoriteCard(const std::string& cardID) override;

private:
    struct Round {
        QuickTournamentResponse response{nullptr};
        RankGroup group;
    };
    const Round* Find(std::int32_t rankingID) const;
    Round* Find(std::int32_t rankingID) { return const_cast<Round*>(std::as_const(*this).Find(rankingID)); }

    std::int32_t playingRankingID_ = NoRrankingID;
    std::int32_t rewardRankingID_ = NoRrankingID;
    std::int32_t lastRewardRankingID_ = NoRrankingID;  // the server may repeat its result
    bool needRegrouping_ = false;
    Dictionary<std::int32_t, Round> rounds_;
    Dictionary<std::int32_t, QuickTournamentResultParam> rewards_;
    Reactive<bool> getReward_{false};
};

}  // namespace Kd521
