// What a cleared mission brought.
#pragma once

#include "data/mission/SlotStageParam.h"

namespace Kd521 {

// Reads the rewards of a cleared stage out of the server's answer. The answer carries two item
// lists, one before and one after bonuses, and the four getters total the chips or gems of one of
// them through `Sum`. The totals are computed anew at each call, and the bonus scales are not
// applied here.
class SlotMissionClearRewardReport : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(ItemPackageParam, RewardItems, "rewardItems")  // before any bonus
    // What the player gets, with all bonuses.
    JSON_LIST(ItemPackageParam, BonusScaleAppliedRewardItems, "bonusScaleAppliedRewardItems")
    JSON_FIELD(std::int64_t, CampaignBonusScale, "campaignBonusScale")
    JSON_FIELD(std::int64_t, TotalBonusScale, "totalBonusScale")

    std::int64_t GetBaseChips() const { return Sum(RewardItems(), ItemCategoryServerName::Chip); }
    std::int64_t GetBaseGems() const { return Sum(RewardItems(), ItemCategoryServerName::Gem); }
    std::int64_t GetBonusScaleAppliedChips() const {
        return Sum(BonusScaleAppliedRewardItems(), ItemCategoryServerName::Chip);
    }
    std::int64_t GetBonusScaleAppliedGems() const {
        return Sum(BonusScaleAppliedRewardItems(), ItemCategoryServerName::Gem);
    }

private:
    // Adds up the entries whose id matches; others count as 0, and so does an empty list. Chips
    // 500, gems 3 and chips 200 give 700 for chips.
    static std::int64_t Sum(const JsonList<ItemPackageParam>& items, std::string_view id) {
        std::int64_t sum = 0;
        for (const ItemPackageParam item : items) sum += item.id() == id ? item.num() : 0;
        return sum;
    }
};

class SlotMissionClearReport : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, StageID, "stageID")
    JSON_FIELD(SlotMissionClearRewardReport, Reward, "reward")
};

}  // namespace Kd521
