/*
 * Fills the rows of the gift box with a gift's icon, title and amount, and adds what differs
 * between waiting gifts and past ones. The InitContent of a derived row calls the base one first,
 * which ends in the virtual SetItemCount; the derived versions build the amount text and pass it
 * to ShowCount. Waiting rows then get their time limit and a collect button, past rows a status
 * and a date. Labels and setters that a row's layout may lack are tested before use.
 */
#include "gift/UIGiftContent.h"

#include "core/CollisionLinker.h"
#include "core/LocalTime.h"
#include "core/TimeUtil.h"
#include "data/GameDataManager.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/reward/CardDataManager.h"
#include "data/social/WorkFriendList.h"
#include "data/store/WorkExpVip.h"
#include "engine/FieldReader.h"
#include "ui/widget/pictures/UISpriteUtil.h"

namespace Kd521 {

REGISTER_COMPONENT(UIGiftContent)
REGISTER_COMPONENT(UICollectGiftContent)
REGISTER_COMPONENT(UIHistoryGiftContent)

using Category = ItemCategory::ID;

namespace {

constexpr Color EXPIRED = Color::Rgb(0xFF6A5A);

std::string GameText(const char* messageID) {
    return MsgManager::GetText(messageID);
}

void Redden(const Ref<Label>& label) {
    if (label) label->SetColor(EXPIRED);
}

}  // namespace

// ---- What all rows show

void UIGiftContent::InitContent(const ReceivedGiftParam& gift) {
    ShowIcon(gift);
    if (titleLabel_) titleLabel_->SetText(TitleOf(gift));
    SetItemCount(gift);
}

// Shared posts have fixed titles and messages from ADMIN bring their own text. Other gifts carry
// the name of the sender, or the general player name if the sender is not in the friend list.
std::string UIGiftContent::TitleOf(const ReceivedGiftParam& gift) {
    switch (gift.senderType()) {
        using enum UserMessageSenderType::ID;
        case FEED_RETURN:
            return GameText("MSG_ID_GAME_GIFT_COLLECT_SHARE_POST");
        case FEED:
            return GameText("MSG_ID_GAME_GIFT_COLLECT_SHARE_CLICK");
        case ADMIN:
            return gift.text();
        default:
            break;
    }
    const auto sender = Work::friends()->GetFriend(gift.sender());
    return sender ? sender->name() : GameText("MSG_ID_GAME_COMMON_PLAYER_NAME");
}

// All three icons are switched each time, so a gift of another category shows none of them.
void UIGiftContent::ShowIcon(const ReceivedGiftParam& gift) {
    SafeSetActive(chipIcon_, gift.Is(Category::CHIP));
    SafeSetActive(gemIcon_, gift.Is(Category::GEM));
    SafeSetActive(cardIcon_, gift.Is(Category::CARD));
    if (gift.Is(Category::CARD))
        UISpriteUtil::ChangeCardImageAsync(cardSprite_, cardSpecialIcon_,
                                           CardDataManager::GetCard(gift.itemID()));
}

void UIGiftContent::ShowCount(const ReceivedGiftParam& gift, const std::string& amount) {
    if (!itemCountLabel_) return;
    // Stays empty for other categories and for a card that cannot be found; in both cases the
    // amount is shown instead of a name.
    const CardDataParam card =
        gift.Is(Category::CARD) ? CardDataManager::GetCard(gift.itemID()) : CardDataParam();
    itemCountLabel_->SetText(
        card.isEmpty() ? amount : MsgManager::GetText(card.cardName(), MsgType::ID::MSG_TYPE_CARD));
}

// ---- Gifts that wait

void UICollectGiftContent::InitContent(const ReceivedGiftParam& gift, const Callback<>& collect) {
    UIGiftContent::InitContent(gift);
    ShowExpiration(gift);
    // The title, icon and limit are already filled in by now; a row without a button just cannot
    // be tapped.
    if (!button_) return;
    button_->object().SetActive(true);
    if (dragScrollObj_) CollisionLinker::Add(&button_->object(), dragScrollObj_, nullptr);
    button_->AddDeleTriggerEvent(collect);
}

void UICollectGiftContent::ShowExpiration(const ReceivedGiftParam& gift) {
    if (!expirationMsgSetter_) return;
    const bool isShown = GameDataManager::IsEnableGameFlag(GameParamType::ID::ENABLE_GIFT_EXPIRATION);
    expirationMsgSetter_->object().SetActive(isShown);
    if (!isShown) return;
    // Handled before the subtraction, which needs a real limit.
    if (!gift.HasLimit())
        return expirationMsgSetter_->SetMessageToUILabel("MSG_ID_GAME_GIFT_NO_EXPIRATION_DATE",
                                                         MsgType::ID::MSG_TYPE_GAME);
    const std::int64_t left = TimeUtil::ToDateTime100Nano(gift.limit()) - TimeUtil::utcTicks();
    // Below one day the unit changes to hours, and the division rounds down: 30 hours left are
    // shown as 1 day, five and a half hours as 5 hours.
    const bool isLastDay = left < TimeUtil::NSEC_DAY;
    expirationMsgSetter_->SetNumParams(
        {static_cast<std::int32_t>(left / (isLastDay ? TimeUtil::NSEC_HOUR : TimeUtil::NSEC_DAY))});
    expirationMsgSetter_->SetMessageToUILabel(
        isLastDay ? "MSG_ID_GAME_GIFT_EXPIRES_IN_HOURS" : "MSG_ID_GAME_GIFT_EXPIRES_IN_DAYS",
        MsgType::ID::MSG_TYPE_GAME);
}

// The VIP bonus stands behind the amount, as in "1,000 (+200)". For a known card ShowCount drops
// this text and shows the card's name.
void UICollectGiftContent::SetItemCount(const ReceivedGiftParam& gift) {
    const std::int64_t bonus = Work::expVip()->CalcGiftBonus(gift.cate(), gift.num());
    ShowCount(gift, fmt::format("{} (+{})", MsgManager::ToCommaSeparatedStr(gift.num()),
                                MsgManager::ToCommaSeparatedStr(bonus)));
}

// ---- Gifts of the past

void UIHistoryGiftContent::InitContent(const ReceivedGiftParam& gift) {
    UIGiftContent::InitContent(gift);
    const bool isExpired = gift.isExpired();
    if (statusMsgSetter_) {
        statusMsgSetter_->SetMessageToUILabel(
            isExpired ? "MSG_ID_GAME_GIFT_HISTORY_EXPIRED" : "MSG_ID_GAME_GIFT_HISTORY_RECEIVED",
            MsgType::ID::MSG_TYPE_GAME);
    }
    // Only expired gifts are reddened; received ones keep the label's own colour.
    if (isExpired) Redden(statusLabel_);
    if (!giftDateLabel_) return;
    // An expired gift shows when it ran out, if it has a limit (0 means none). Received gifts, and
    // expired ones without a limit, show the day they were sent.
    const std::int64_t time = isExpired && gift.limit() != 0 ? gift.limit() : gift.sendDate();
    giftDateLabel_->SetText(ToLocalTime(TimeUtil::ToDateTime100Nano(time)).ToString("yyyy-MM-dd  HH:mm"));
    if (isExpired) Redden(giftDateLabel_);
}

// No bonus here, unlike in the rows of waiting gifts.
void UIHistoryGiftContent::SetItemCount(const ReceivedGiftParam& gift) {
    ShowCount(gift, MsgManager::ToCommaSeparatedStr(gift.num()));
}

}  // namespace Kd521
