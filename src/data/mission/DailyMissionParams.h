// What client and server tell each other of the missions of the day.
#pragma once

#include "core/JsonConverter.h"
#include "data/player/UserRecords.h"
#include "data/store/ItemCategory.h"

namespace Kd521 {

// What a mission counts.
ENUM(DailyMissionType, NULL_, PAYOUT_CHIP, PLAY_FREE_SPIN, PLAY_BONUS_ROULETTE, GET_BIG_WIN, GET_MEGA_WIN,
     GET_EPIC_WIN, CLEAR_MISSION, TAME_CAT, GET_PUZZLE_PIECE, GET_FIVE_OF_A_KIND, COMPLETE_DAILY_MISSIONS)

class DailyMissionParamBase : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int32_t, index)  // its place in the day's list
    JSON_FIELD(std::string, dailyMissionID)
    JSON_ENUM(DailyMissionType, missionType, DailyMissionType::NULL_)
    JSON_FIELD(std::string, messageID)
    JSON_FIELD(bool, isAlreadyRewarded, "rewarded")
    JSON_FIELD(std::int64_t, requiredNum)
    JSON_FIELD(std::int64_t, rewardChips)
    JSON_FIELD(std::int64_t, rewardGems)
    JSON_FIELD(bool, cleared)  // as the server says
    JSON_FIELD(std::int64_t, progress)

    // Chips or gems, never both.
    ItemCategory::ID GetRewardItemCategory() const {
        if (rewardChips() > 0) return ItemCategory::ID::CHIP;
        return rewardGems() > 0 ? ItemCategory::ID::GEM : ItemCategory::ID::NULL_;
    }
    std::int64_t GetRewardNum() const {
        return rewardChips() > 0 ? rewardChips() : std::max<std::int64_t>(rewardGems(), 0);
    }
};

class DailyMissionProgressParam : public DailyMissionParamBase {
public:
    using DailyMissionParamBase::DailyMissionParamBase;
};

class DailyMissionAchievementParam : public DailyMissionParamBase {
public:
    using DailyMissionParamBase::DailyMissionParamBase;

    JSON_FIELD(bool, isSuccess)
};

class DailyMissionRewardParam : public DailyMissionAchievementParam {
public:
    using DailyMissionAchievementParam::DailyMissionAchievementParam;

    bool HasProgress() const { return ContainsKey("progress"); }
};

// The client's own copy of a mission.
class DailyMissionClientParam : public DailyMissionParamBase {
public:
    using DailyMissionParamBase::DailyMissionParamBase;

    JSON_FIELD(std::int64_t, addProgress)  // counted here and not sent yet
    JSON_FIELD(bool, isCurrentReward)      // its reward is there, and the player has not been shown it

    bool IsProgressAchieved() const { return progress() >= requiredNum(); }
    // Won chips are not sent: the server counts them itself.
    bool CanSendAchieveAPI() const {
        return addProgress() > 0 && missionType() != DailyMissionType::PAYOUT_CHIP;
    }
};

class GetDailyMissionListResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(DailyMissionProgressParam, missionList, "dailyMissions")
    JSON_FIELD(std::string, dateID)
    JSON_FIELD(std::int64_t, limit)  // Unix milliseconds
};

class AchievementDailyMissionResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(DailyMissionAchievementParam, achievementList)

    DailyMissionAchievementParam GetAchievementParam(const std::string& dailyMissionID) const {
        for (const DailyMissionAchievementParam entry : achievementList()) {
            if (entry.dailyMissionID() == dailyMissionID) return entry;
        }
        return nullptr;
    }
};

class GetDailyMissionRewardResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(UserBalanceParam, balance)
    JSON_LIST(DailyMissionRewardParam, rewardList)
};

}  // namespace Kd521
