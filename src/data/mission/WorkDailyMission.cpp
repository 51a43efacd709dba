/*
 * Keeps the daily missions by day, counts what the player does and brings the counts in line with
 * the server. A counted action raises the matching missions, then those that count completed
 * missions, and then the steps are sent; the answer overwrites progress. Won chips take another
 * way: the spins are reported first, and the missions are cleared in the callback. Fetched rewards
 * are put into acting buffers of the wallets under the mission's id and stay there until
 * `ReleaseRewardBuffer`. Whatever changes the cleared state from an answer ends with
 * `UpdateClearedCount`.
 */
#include "data/mission/WorkDailyMission.h"

#include "core/TimeUtil.h"
#include "data/GameDataManager.h"
#include "data/Work.h"
#include "data/player/WorkUserInfo.h"
#include "data/slot/WorkSlot.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkGem.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"

namespace Kd521 {

namespace {

using Mission = DailyMissionClientParam;

// The answer; none after an error.
Task<GameResponseParam> Fetch(std::function<void(RequestResultCallback, Callback<>)> send) {
    // Two levels of emptiness: no value means that the request is still under way, a null record
    // that it failed. The failure callback therefore has to store a null record, or the wait below
    // would not end. The callbacks share the ownership.
    const auto answer = std::make_shared<std::optional<GameResponseParam>>();
    send([answer](const GameResponseParam& given) { *answer = given && !given.isError() ? given : nullptr; },
         [answer] { *answer = nullptr; });
    co_await Until([answer] { return answer->has_value(); });
    co_return **answer;
}

// Stays true while a reward sits in its buffer, since `RegistRewardBuffer` takes the rewarded mark
// back.
bool IsWaitingForReward(const Mission& mission) {
    return mission.cleared() && !mission.isAlreadyRewarded();
}

}  // namespace

bool WorkDailyMission::IsEnableDailyMissionGameFlag() {
    return GameDataManager::IsEnableGameFlag(GameParamType::ID::ENABLE_DAILY_MISSION);
}

std::string WorkDailyMission::GetDateStr() {
    return TimeUtil::ToDateTime(TimeUtil::utcTicks()).ToString("yyyyMMdd");
}

void WorkDailyMission::Init() {
    limit_ = 0;
    currentDateID_.clear();
    // Without missions `IsExist` is false, so the next request for the list goes to the server.
    progressDic_ = {};
    currentCleardCount_ = 0;
}

// ---- Today

WorkDailyMission::Missions WorkDailyMission::MissionsOf(const std::string& day) const {
    Missions missions;
    const auto known = progressDic_.find(day);
    if (known == progressDic_.end()) return missions;
    for (const auto& [id, mission] : known->second) missions.push_back(mission);
    return missions;
}

// Null for an unknown day or mission, which callers must check before they write to it.
Mission WorkDailyMission::Find(const std::string& day, const std::string& dailyMissionID) const {
    const auto known = progressDic_.find(day);
    if (known == progressDic_.end()) return nullptr;
    const auto mission = known->second.find(dailyMissionID);
    return mission == known->second.end() ? nullptr : mission->second;
}

WorkDailyMission::Missions WorkDailyMission::GetDailyMissionProgressList() const {
    return MissionsOf(GetDateStr());
}

WorkDailyMission::Missions WorkDailyMission::GetCurrentRewardList() const {
    Missions missions = GetDailyMissionProgressList();
    std::erase_if(missions, [](const Mission& mission) { return !mission.isCurrentReward(); });
    return missions;
}

// Looks at today's missions only; a reward left from yesterday does not show up here.
bool WorkDailyMission::HasCurrentClearMissions() const {
    return std::ranges::any_of(GetDailyMissionProgressList(), IsWaitingForReward);
}

// A mission that is both cleared and rewarded counts once.
std::int32_t WorkDailyMission::GetClearedDailyMissionCount() const {
    return static_cast<std::int32_t>(std::ranges::count_if(
        GetDailyMissionProgressList(),
        [](const Mission& mission) { return mission.cleared() || mission.isAlreadyRewarded(); }));
}

// ---- Counting

bool WorkDailyMission::IsSameMissionType(DailyMissionType counted, DailyMissionType type) {
    using enum DailyMissionType;
    // Works in one direction: a counted epic win serves big, mega and epic missions, a counted big
    // win only big ones.
    if (counted == type) return true;
    return (type == GET_BIG_WIN && (counted == GET_MEGA_WIN || counted == GET_EPIC_WIN)) ||
           (type == GET_MEGA_WIN && counted == GET_EPIC_WIN);
}

WorkDailyMission::Missions WorkDailyMission::GetMissionParamList(const std::string& day,
                                                                 DailyMissionType counted) const {
    Missions missions = MissionsOf(day);
    std::erase_if(missions,
                  [&](const Mission& one) { return !IsSameMissionType(counted, one.missionType()); });
    return missions;
}

void WorkDailyMission::AddProgressNum(DailyMissionType type) {
    if (!IsEnableDailyMissionGameFlag()) return;
    const std::string day = GetDateStr();
    const Missions missions = GetMissionParamList(day, type);
    if (missions.empty()) return;
    for (Mission mission : missions) {
        // A cleared mission gets no further steps, so nothing more is sent for it on account of
        // this action.
        if (mission.cleared()) continue;
        mission.set_progress(mission.progress() + 1);
        mission.set_addProgress(1);
    }
    // Must come before the sending, so that the steps of missions that count others go out in the
    // same request.
    AddClearedCountMission(day);
    AchieveDailyMissionList(day);
}

// Calls for one type only, as `IsSameMissionType` spreads it to the smaller wins. Calling for the
// smaller types as well would count a win twice. Other levels count nothing.
void WorkDailyMission::AddBigWinProgressNum(WIN_LEVEL level) {
    if (level == WIN_LEVEL::LV1) AddProgressNum(DailyMissionType::GET_BIG_WIN);
    if (level == WIN_LEVEL::LV2) AddProgressNum(DailyMissionType::GET_MEGA_WIN);
    if (level == WIN_LEVEL::LV3) AddProgressNum(DailyMissionType::GET_EPIC_WIN);
}

// The server counts wins itself, from the spins that it is told of. So it hears of them before such a mission
// counts as cleared.
void WorkDailyMission::AddPayoutProgressNum(std::int64_t payout) {
    if (!IsEnableDailyMissionGameFlag()) return;
    const std::string day = GetDateStr();
    bool isAchieved = false;
    for (Mission mission : GetMissionParamList(day, DailyMissionType::PAYOUT_CHIP)) {
        // Saturates, so that huge payouts cannot overflow the count.
        mission.set_progress(SaturatedSum(mission.progress(), payout));
        isAchieved |= mission.IsProgressAchieved() && !mission.cleared();
    }
    if (!isAchieved) return;
    // The day is captured because the answer may come after midnight; it still has to clear the
    // missions of the day on which the chips were won.
    Work::slot()->RequestPlayUpdate(true, [self = Ref(this), day] { self->ClearPayoutMissions(day); });
}

void WorkDailyMission::ClearPayoutMissions(const std::string& day) {
    for (Mission mission : GetMissionParamList(day, DailyMissionType::PAYOUT_CHIP)) {
        // Checks again, because several spins may have asked for an update before the first answer
        // came. Only the first callback clears a mission and adds it to those that count others.
        if (!mission.IsProgressAchieved() || mission.cleared()) continue;
        mission.set_cleared(true);
        AddToCountMissions(day, 1);
    }
    UpdateClearedCount();
    AchieveDailyMissionList(day);
}

// ---- Missions that count others

void WorkDailyMission::AddToCountMissions(const std::string& day, std::int64_t count) {
    for (Mission mission : GetMissionParamList(day, DailyMissionType::COMPLETE_DAILY_MISSIONS)) {
        mission.set_progress(mission.progress() + count);
        // Progress is what the player sees at once, `addProgress` what the server has yet to hear.
        // Here it adds up until it is sent.
        mission.set_addProgress(mission.addProgress() + count);
    }
}

// Counts the missions that are complete here and not yet at the server.
void WorkDailyMission::AddClearedCountMission(const std::string& day) {
    const Missions missions = MissionsOf(day);
    // With four missions achieved and three marked as cleared, the counting missions move by 1. A
    // difference of zero or less changes nothing.
    const auto count = std::ranges::count_if(missions, &Mission::IsProgressAchieved) -
                       std::ranges::count_if(missions, &Mission::cleared);
    if (count > 0) AddToCountMissions(day, count);
}

// Gathers the steps of all missions that may be sent into one request, and sends none if there are
// no such missions.
void WorkDailyMission::AchieveDailyMissionList(const std::string& day) {
    JsonList<JsonConverter> params;
    for (Mission mission : MissionsOf(day)) {
        if (!mission.CanSendAchieveAPI()) continue;
        JsonConverter entry;
        entry.Add("dailyMissionID", mission.dailyMissionID());
        entry.Add("add", mission.addProgress());
        entry.Add("index", mission.index());
        params.Add(entry);
        // The steps are in the request now; left here, they would be sent again with the next
        // action.
        mission.set_addProgress(0);
    }
    if (params.empty()) return;
    JsonConverter request;
    request.Add("params", params);
    GameConnectionManager::AchievementDailyMissions(
        request, [self = Ref(this), day](const GameResponseParam& answer) {
            self->OnAchieved(answer.result<AchievementDailyMissionResponseParam>(), day);
        });
}

void WorkDailyMission::OnAchieved(const AchievementDailyMissionResponseParam& answer,
                                  const std::string& day) {
    if (!answer) return;
    for (const DailyMissionAchievementParam entry : answer.achievementList()) {
        Mission mission = Find(day, entry.dailyMissionID());
        // A refused or unknown entry leaves the local count as it is.
        if (!entry.isSuccess() || !mission || mission.isEmpty()) continue;
        mission.set_progress(entry.progress());
        // Only ever sets the mark: an answer that lacks it does not undo a mission that was
        // cleared here.
        if (entry.cleared()) mission.set_cleared(true);
    }
    UpdateClearedCount();
}

// ---- The server's lists

void WorkDailyMission::SetServerMissionList(const GetDailyMissionListResponseParam& answer,
                                            const std::string& day) {
    if (!answer) return;
    limit_ = TimeUtil::ToDateTime100Nano(answer.limit());
    currentDateID_ = answer.dateID();
    // Set only once a list has arrived, so a failed request leaves the list due.
    isAskedSinceLogin_ = true;
    // Filed under the device's day, not under the server's `dateID`, because the getters look
    // missions up by `GetDateStr`.
    Day& missions = progressDic_[day];
    for (const DailyMissionProgressParam mission : answer.missionList()) {
        // Replaces the whole record of a mission, local marks included. Missions that the answer
        // does not name stay.
        missions.insert_or_assign(mission.dailyMissionID(), Mission(mission));
    }
    UpdateClearedCount();
}

Task<void> WorkDailyMission::GetServerDailyMissionListAsync(bool getRewardIfNeeded, Callback<> callback,
                                                            Callback<> onError) {
    // Asks once more if midnight comes meanwhile: the missions of one day are not those of the next. A device
    // whose clock is wrong has midnight at another time than the server.
    const auto isCurrent = [this] {
        return isAskedSinceLogin_ && IsExist() && currentDateID_ == GetDateStr();
    };
    // The empty `day` lets the first pass run; another follows only if the date has changed during
    // the request. If the device says 20260131 and the server 20260201, `isCurrent` stays false,
    // but the unchanged day ends the loop after one request.
    for (std::string day; !isCurrent() && day != GetDateStr();) {
        day = GetDateStr();
        const auto answer = co_await Fetch(&GameConnectionManager::GetDailyMissionList);
        if (!answer) {
            onError();
            co_return;
        }
        SetServerMissionList(answer.result<GetDailyMissionListResponseParam>(), day);
    }
    if (getRewardIfNeeded && HasCurrentClearMissions()) {
        co_await GetServerDailyMissionRewardListAsync(callback, onError);
    }
}

Task<void> WorkDailyMission::GetServerDailyMissionRewardListAsync(Callback<> callback, Callback<> onError) {
    // Asks with the server's id of the day, which can differ from the device's date. It is copied
    // into the lambda before the wait.
    const auto answer = co_await Fetch([dateID = currentDateID_](auto onSuccess, auto onFailure) {
        GameConnectionManager::GetAllDailyMissionReward(dateID, onSuccess, onFailure);
    });
    if (!answer) {
        onError();
        co_return;
    }
    SetServerRewardList(answer.result<GetDailyMissionRewardResponseParam>());
    callback();
}

void WorkDailyMission::SetServerRewardList(const GetDailyMissionRewardResponseParam& answer) {
    if (!answer) return;
    // The new balance already contains the rewards; the buffers registered below keep them apart
    // until they are shown.
    Work::userInfo()->SetBalance(answer.balance());
    const std::string today = GetDateStr();
    for (const DailyMissionRewardParam reward : answer.rewardList()) {
        const Mission mission = Find(today, reward.dailyMissionID());
        if (!mission || mission.isEmpty()) continue;
        // Comes first, since `SetRewarded` looks at the progress and the cleared mark that this
        // may change.
        SetServerProgress(mission, reward);
        SetRewarded(mission, reward);
    }
    UpdateClearedCount();
}

// Of won chips the client has the newer count, unless the server disagrees on whether the mission is cleared.
void WorkDailyMission::SetServerProgress(Mission mission, const DailyMissionRewardParam& reward) {
    if (!reward.HasProgress()) return;
    if (mission.missionType() == DailyMissionType::PAYOUT_CHIP && mission.cleared() == reward.cleared())
        return;
    mission.set_progress(reward.progress());
    mission.set_cleared(reward.cleared());
}

void WorkDailyMission::SetRewarded(Mission mission, const DailyMissionRewardParam& reward) {
    if (!reward.isSuccess()) return;
    mission.set_isAlreadyRewarded(reward.isAlreadyRewarded());
    // Without an amount there is nothing to hold back, and the server's rewarded mark stands.
    if (reward.GetRewardNum() < 1) return;
    mission.set_rewardChips(reward.rewardChips());
    mission.set_rewardGems(reward.rewardGems());
    // A granted reward proves that the mission was completed, so a count that lags behind is
    // filled up: 40 of 100 becomes 100.
    if (!mission.IsProgressAchieved() && !mission.cleared()) {
        mission.set_progress(mission.requiredNum());
        mission.set_cleared(true);
    }
    // Has to follow the setting of the rewarded mark above, because it resets that mark for a
    // reward still to be shown.
    RegistRewardBuffer(mission);
    mission.set_isCurrentReward(true);
}

// ---- Rewards that are held back

void WorkDailyMission::RegistRewardBuffer(Mission mission) {
    // The mission's id is the key under which the reward is later read and released. Other
    // categories have no buffer and keep their mark.
    switch (mission.GetRewardItemCategory()) {
        case ItemCategory::ID::GEM:
            Work::gem()->RegistActingBuffer(mission.dailyMissionID(), mission.GetRewardNum());
            break;
        case ItemCategory::ID::CHIP:
            Work::chip()->RegistActingBuffer(mission.dailyMissionID(), mission.GetRewardNum());
            Work::slot()->NotifyChipWarning();
            break;
        default:
            return;
    }
    mission.set_isAlreadyRewarded(false);  // the player has not been shown it yet
}

void WorkDailyMission::ReleaseRewardBuffer(Mission mission) {
    const bool isGem = mission.GetRewardItemCategory() == ItemCategory::ID::GEM;
    const std::string id = mission.dailyMissionID();
    // The mission counts as rewarded only if its wallet did release something. Whatever is not
    // gems is looked for in the chip wallet.
    if (isGem ? Work::gem()->ReleaseActingBuffer(id) : Work::chip()->ReleaseActingBuffer(id)) {
        mission.set_isAlreadyRewarded(true);
    }
}

// Fills one field, by the category of the reward; the others stay 0.
WorkDailyMission::RewardBuffer WorkDailyMission::GetRewardBuffer(const Mission& mission) {
    const std::string& id = mission.dailyMissionID();
    if (mission.GetRewardItemCategory() == ItemCategory::ID::GEM)
        return {.gems = Work::gem()->GetActingBuffer(id)};
    return {.chips = Work::chip()->GetActingBuffer(id)};
}

// Totals chips and gems over the missions; an empty list gives zeros.
WorkDailyMission::RewardBuffer WorkDailyMission::GetRewardBuffers(const Missions& missions) {
    RewardBuffer sum;
    for (const Mission& mission : missions) {
        const RewardBuffer one = GetRewardBuffer(mission);
        sum.chips += one.chips;
        sum.gems += one.gems;
    }
    return sum;
}

// Empties `GetCurrentRewardList` for today until `SetRewarded` marks a mission again. The buffers
// are not touched.
void WorkDailyMission::ResetCurrentClearFlag() {
    for (Mission mission : GetDailyMissionProgressList()) mission.set_isCurrentReward(false);
}

}  // namespace Kd521
