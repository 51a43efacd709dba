/*
 * Keeps the count of one item and shows its growth in batches. Init takes the item and the count
 * the player holds; SetItemCount then changes itemCnt_ at once but gathers the rise in
 * incItemCntBuf_. FrameUpdate waits until no further rise has come for itemCntDiffFlushTime_, then
 * updates the main number, shows a label with the gathered sum and empties the buffer.
 */
#include "store/UITotalItem.h"

#include "app/scene/SceneTransitionManager.h"
#include "data/Work.h"
#include "data/event/WorkStageEvent.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"
#include "ui/widget/motion/WidgetTime.h"

namespace Kd521 {

REGISTER_COMPONENT(UITotalItem)

void UITotalItem::OnStart() {
    if (!Work::instance()) return;
    const StageEventParam event = Work::stageEvent()->GetStageEventParam(Work::lobby()->lobbyMapID());
    if (event && !event.isEmpty()) Init(event.itemID());
}

void UITotalItem::Init(const ItemParamData& item) {
    itemData_ = item;
    userItemInfo_ = Work::item()->Get(item.id());
    object().SetActive(IsShown());
    itemCnt_ = userItemInfo_.count();
    InitNumbers();
    ResetIncItemCountBuffer();
}

bool UITotalItem::IsShown() const {
    // In the slot scene the count matters just for two kinds of mission; elsewhere it is enough
    // that there is an item.
    if (SceneTransitionManager::GetNowSceneName() != "SlotScene") return !itemData_.IsNull();
    const auto& stage = Work::slotStageInfo();
    return stage->IsItemSymbolCollectMission() || stage->IsDestroyBossMission();
}

void UITotalItem::InitNumbers() {
    const auto start = [](auto& number, std::int64_t count) {
        if (!number) return;
        number->set_isChip(true);
        number->SetSIPrefix(false, 4, 0, false, true);
        number->InitText(count);
    };
    start(itemNumber_, itemCnt_);
    start(incItemCntNumber_, 0);
}

// ---- What is collected

void UITotalItem::SetItemCount(std::int64_t afterCnt) {
    // A negative maximum means no limit.
    const bool hasLimit = !itemData_.IsNull() && itemData_.max() >= 0;
    if (hasLimit) afterCnt = std::min<std::int64_t>(afterCnt, itemData_.max());
    // With 95 held and a maximum of 100, setting 120 stores 100 and gathers 5. A lower count is
    // stored too, but gathers nothing.
    if (afterCnt > itemCnt_) {
        incItemCntBuf_ += afterCnt - itemCnt_;
        // Each rise starts the wait anew: 5 and then 3 in quick succession appear together as 8.
        ResetIncItemCountBufferFlushTimer();
    }
    itemCnt_ = afterCnt;
}

void UITotalItem::ResetIncItemCountBuffer() {
    incItemCntBuf_ = 0;
    ResetIncItemCountBufferFlushTimer();
}

void UITotalItem::FrameUpdate() {
    if (incItemCntBuf_ <= 0) return;
    incItemCntBufFlushTimeLeft_ -= GetElapsedTime(ignoreTimeScale);
    if (incItemCntBufFlushTimeLeft_ > 0) return;
    if (itemNumber_) itemNumber_->SetText(itemCnt_, CountingLabel::LAST_TIME);
    ShowIncrease();
    ResetIncItemCountBuffer();
}

void UITotalItem::ShowIncrease() {
    if (!incItemCntLabelTemplate_ || !itemCntDiffLabelLoc_) return;
    const ObjectRef label = ShowCopy(*incItemCntLabelTemplate_, itemCntDiffLabelLoc_);
    const auto number = label->GetComponentInChildren<UIAffixNumber>(true);
    // A copy without a number has nothing to show, so it is removed again.
    if (!number) return label->Destroy();
    number->InitText(std::int64_t{1});
    number->SetText(incItemCntBuf_, CountingLabel::LAST_TIME);
}

}  // namespace Kd521
