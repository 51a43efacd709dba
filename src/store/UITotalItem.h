// Counts the items of the running event as they are collected.
#pragma once

#include "core/SceneObjectBase.h"
#include "data/store/ItemDataManager.h"
#include "engine/Fields.h"

namespace Kd521 {

// Not open yet: it counts, and shows nothing.
class UITotalItem : public PjSystem::SceneObjectBase {
public:
    // Begins with what the player holds.
    void Init(const std::string& itemID) { Init(ItemDataManager::GetItemParam(itemID)); }
    void Init(const ItemParamData& item);

    std::int64_t GetItemCount() const { return itemCnt_; }
    void AddItemCount(std::int64_t cnt) { SetItemCount(PjSystem::SaturatedSum(itemCnt_, cnt)); }
    void SetItemCount(std::int64_t afterCnt);  // never above what a player can hold

    // What has been gathered and not been shown as an increase.
    void ResetIncItemCountBuffer() {}
    void ResetIncItemCountBufferFlushTimer() {}

private:
    ItemParamData itemData_;
    std::int64_t itemCnt_ = 0;

    TEMPLATE_FIELDS(UITotalItem)
};

}  // namespace Kd521
