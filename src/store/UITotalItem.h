// Counts the items of the running event as they are collected. What comes within a second rises as one
// number.
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "data/store/ItemDataManager.h"
#include "data/store/WorkItem.h"
#include "engine/Fields.h"
#include "ui/widget/numbers/Number.h"
#include "ui/widget/numbers/UIAffixNumber.h"

namespace Kd521 {

class UITotalItem : public SceneObjectBase {
public:
    // Begins with what the player holds.
    void Init(const std::string& itemID) { Init(ItemDataManager::GetItemParam(itemID)); }
    void Init(const ItemParamData& item);

    std::int64_t GetItemCount() const { return itemCnt_; }
    void AddItemCount(std::int64_t cnt) { SetItemCount(SaturatedSum(itemCnt_, cnt)); }
    void SetItemCount(std::int64_t afterCnt);  // never above what a player can hold

    // Forgets what has been gathered and not yet been shown as an increase.
    void ResetIncItemCountBuffer();
    void ResetIncItemCountBufferFlushTimer() { incItemCntBufFlushTimeLeft_ = itemCntDiffFlushTime_; }

protected:
    void OnStart() override;
    void FrameUpdate() override;

private:
    bool IsShown() const;
    void InitNumbers();
    void ShowIncrease();

    ItemParamData itemData_;
    UserItemParam userItemInfo_;
    std::int64_t itemCnt_ = 0;
    std::int64_t incItemCntBuf_ = 0;
    float incItemCntBufFlushTimeLeft_ = 0;  // seconds

    float itemCntDiffFlushTime_ = 1;
    bool ignoreTimeScale = false;
    Ref<Kd384varn::Number> itemNumber_;
    ObjectRef incItemCntLabelTemplate_;
    ObjectRef itemCntDiffLabelLoc_;
    Ref<UIAffixNumber> incItemCntNumber_;  // may be none
    Ref<Label> itemCntLabel_;

    TEMPLATE_FIELDS(UITotalItem, itemCntDiffFlushTime_, ignoreTimeScale, itemNumber_,
                    incItemCntLabelTemplate_, itemCntDiffLabelLoc_, incItemCntNumber_, itemCntLabel_)
};

}  // namespace Kd521
