// The missions of the day. What the player does is counted here at once and told to the server, whose answers
// overwrite the counts:
//
//     Work::dailyMission()->AddProgressNum(DailyMissionType::PLAY_FREE_SPIN);
//
// A reward is in the wallets as soon as it was fetched, but held back until its window hands it out.
#pragma once

#include "core/Dictionary.h"
#include "core/WorkBase.h"
#include "data/mission/DailyMissionParams.h"
#include "data/slot/WinLevel.h"
#include "engine/Callback.h"
#include "engine/Reactive.h"
#include "engine/Task.h"

namespace Kd521 {

class WorkDailyMission : public WorkBase {
public:
    using Missions = std::vector<DailyMissionClientParam>;
    struct RewardBuffer {
        std::int64_t chips = 0;
        std::int64_t gems = 0;
        std::int64_t vipPoints = 0;
    };

    static bool IsEnableDailyMissionGameFlag();
    static std::string GetDateStr();  // 20260131, in UTC

    // --- counting ---
    void AddProgressNum(DailyMissionType type);
    void AddBigWinProgressNum(WIN_LEVEL level);  // a larger win counts as a smaller one, too
    void AddPayoutProgressNum(std::int64_t payout);

    // --- the server ---
    void SetServerMissionList(const GetDailyMissionListResponseParam& answer,
                              const std::string& day = GetDateStr());
    // Fetches the list when there is none for today or the player has logged in since, then the rewards that
    // wait, if they are wanted. The callback runs only after rewards were fetched.
    Task<void> GetServerDailyMissionListAsync(bool getRewardIfNeeded, Callback<> callback = {},
                                              Callback<> onError = {});
    Task<void> GetServerDailyMissionRewardListAsync(Callback<> callback = {}, Callback<> onError = {});
    // The server takes what greets the player for seen when it is asked for the list after the login.
    void OnLogin() { isAskedSinceLogin_ = false; }

    // --- today ---
    bool IsExist() const { return !GetDailyMissionProgressList().empty(); }
    Missions GetDailyMissionProgressList() const;
    Missions GetCurrentRewardList() const;
    bool HasCurrentClearMissions() const;  // missions whose rewards wait
    std::int32_t GetClearedDailyMissionCount() const;
    Reactive<std::int32_t>& currentCleardCount() { return currentCleardCount_; }
    std::int64_t Limit() const { return limit_; }  // the end of the day in UTC ticks; 0 before the first list
    const std::string& CurrentDateID() const { return currentDateID_; }
    void SetCurrentDateID(std::string dateID) { currentDateID_ = std::move(dateID); }

    // --- rewards ---
    void ResetCurrentClearFlag();
    void ReleaseRewardBuffer(DailyMissionClientParam mission);
    static RewardBuffer GetRewardBuffer(const DailyMissionClientParam& mission);
    static RewardBuffer GetRewardBuffers(const Missions& missions);

    void Init() override;

private:
    using Day = Dictionary<std::string, DailyMissionClientParam>;  // by the missions' ids

    static bool IsSameMissionType(DailyMissionType counted, DailyMissionType type);
    DailyMissionClientParam Find(const std::string& day, const std::string& dailyMissionID) const;
    Missions MissionsOf(const std::string& day) const;
    Missions GetMissionParamList(const std::string& day, DailyMissionType counted) const;

    void AddClearedCountMission(const std::string& day);
    void AddToCountMissions(const std::string& day, std::int64_t count);
    void ClearPayoutMissions(const std::string& day);
    void AchieveDailyMissionList(const std::string& day);
    void OnAchieved(const AchievementDailyMissionResponseParam& answer, const std::string& day);

    void SetServerRewardList(const GetDailyMissionRewardResponseParam& answer);
    static void SetServerProgress(DailyMissionClientParam mission, const DailyMissionRewardParam& reward);
    static void SetRewarded(DailyMissionClientParam mission, const DailyMissionRewardParam& reward);
    static void RegistRewardBuffer(DailyMissionClientParam mission);
    void UpdateClearedCount() { currentCleardCount_ = GetClearedDailyMissionCount(); }

    std::int64_t limit_ = 0;
    std::string currentDateID_;
    bool isAskedSinceLogin_ = false;
    Dictionary<std::string, Day> progressDic_;  // by days as `GetDateStr` writes them
    Reactive<std::int32_t> currentCleardCount_{0};
};

}  // namespace Kd521
