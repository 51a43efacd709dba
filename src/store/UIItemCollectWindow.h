// Gives the player an item, with the bonus of the VIP rank.
#pragma once

#include "data/store/ItemCategory.h"
#include "engine/Callback.h"
#include "engine/Task.h"

namespace Kd521 {

struct ItemCollectOptions {
    std::string bufferKey = {};  // under which the amount is held back until it has been collected
    ItemCategory::ID itemCategory = ItemCategory::ID::NULL_;
    std::string message = {};
    std::int64_t baseAmount = 0;
    std::int64_t vipBonus = 0;
    std::int64_t nextRankVipBonus = 0;  // shown when it is more
    std::int32_t nestingPanelNo = 0;
};

// Not open yet: the player has the amount at once.
class UIItemCollectWindow {
public:
    static constexpr const char* WINDOW_NAME = "ItemCollectWindow";

    static void CreateUI(const ItemCollectOptions& options, const engine::Callback<>& onClose = {});
    static engine::Task<void> CreateUIAsync(ItemCollectOptions options);
};

}  // namespace Kd521
