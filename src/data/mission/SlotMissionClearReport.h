// What a cleared mission brought.
#pragma once

#include "data/mission/SlotStageParam.h"

namespace Kd521 {

class SlotMissionClearRewardReport : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(ItemPackageParam, BonusScaleAppliedRewardItems, "bonusScaleAppliedRewardItems")

    std::int64_t GetBonusScaleAppliedChips() const { return Sum(ItemCategoryServerName::Chip); }
    std::int64_t GetBonusScaleAppliedGems() const { return Sum(ItemCategoryServerName::Gem); }

private:
    std::int64_t Sum(std::string_view id) const {
        std::int64_t sum = 0;
        for (const ItemPackageParam item : BonusScaleAppliedRewardItems())
            sum += item.id() == id ? item.num() : 0;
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
