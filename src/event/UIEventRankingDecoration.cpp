/*
 * Sets the title, icon, background colour and reward card of one ranking from the event, the
 * ranking's type and its group. Reset finds some of the parts among the object's children, and
 * SetDecoration then fills those that are there, so a layout may leave parts out. For types other
 * than payouts and collected items, the title, icon and colour stay as they were.
 */
#include "event/UIEventRankingDecoration.h"

#include "core/MsgSetterForUILabel.h"
#include "data/event/StageEventRankingDataManager.h"
#include "data/reward/CardDataManager.h"
#include "engine/FieldReader.h"
#include "event/UIEventItemIcon.h"
#include "reward/UICardDetailWindowButton.h"

namespace Kd521 {

using RankingType = StageEventRankingType::ID;

REGISTER_COMPONENT(UIEventRankingDecoration)

void UIEventRankingDecoration::Reset() {
    const auto bg = object().FindBelow("bg");
    bg_ = bg ? bg->GetComponent<Sprite>() : nullptr;
    rewardCard_ = GetComponentInChildren<UICardDetailWindowButton>(true);
    itemIcons_ = GetComponentInChildren<UIEventItemIcons>(true);
}

void UIEventRankingDecoration::SetDecoration(const StageEventParam& event, RankingType type,
                                             RankingGroupType::ID group) {
    SetTitle(event, type);
    SetTitleIcon(event, type);
    if (bg_ && type == RankingType::TOTAL_PAYOUT) bg_->SetColor(RankingBGColor::TotalPayout);
    if (bg_ && type == RankingType::ITEM_COLLECT) bg_->SetColor(RankingBGColor::ItemCollect);
    if (!rewardCard_) return;
    // The row depends on the group too, so the same ranking can offer a different card in each
    // group.
    const auto row = StageEventRankingDataManager::GetStageEventRankingParam(event.eventID(), type, group);
    rewardCard_->SetCard(CardDataManager::GetCard(row.rewardItemID()));
}

void UIEventRankingDecoration::SetTitle(const StageEventParam& event, RankingType type) {
    if (!titleMsgSetter_) return;
    std::string id;
    if (type == RankingType::TOTAL_PAYOUT) id = "MSG_ID_GAME_EVENT_LEARDERBOARD_PAYOUT";
    if (type == RankingType::ITEM_COLLECT) id = event.itemMessageID();
    // The general item title steps in only when the event names none of its own.
    if (type == RankingType::ITEM_COLLECT && id.empty()) id = "MSG_ID_GAME_EVENT_LEARDERBOARD_ITEM";
    if (!id.empty()) titleMsgSetter_->SetMessageToUILabel(id, MsgType::ID::MSG_TYPE_GAME);
}

void UIEventRankingDecoration::SetTitleIcon(const StageEventParam& event, RankingType type) {
    const bool isPayout = type == RankingType::TOTAL_PAYOUT;
    if (!isPayout && type != RankingType::ITEM_COLLECT) return;
    if (coinIconRoot_) coinIconRoot_->SetActive(isPayout);
    if (!itemIcons_) return;
    itemIcons_->object().SetActive(!isPayout);
    // Payouts leave here because only the item icons need the event's client config.
    if (isPayout) return;
    itemIcons_->SetClientConfig(
        StageEventClientConfigDataManager::GetStageEventClientConfigParam(event.eventID()));
}

}  // namespace Kd521
