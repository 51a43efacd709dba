// Gifts and messages as the server tells of them.
#pragma once

#include "core/EnumUtil.h"
#include "data/player/UserRecords.h"
#include "data/store/ItemCategory.h"

namespace Kd521 {

class UserMessageSenderType {
public:
    MEMBER_ENUM(ID, NULL_, USER, ADMIN, FEED, FEED_RETURN, GROUP_RANKING, GROUP_RANKING_RESULT)
};

// The values of `state` and `textType`, which the client does not read.
class UserMessageState {
public:
    MEMBER_ENUM(ID, NULL_, CREATED, RECEIVED, COMPLETED)
};
class UserMessageTextType {
public:
    MEMBER_ENUM(ID, TYPE_NULL, MESSAGE_DATA, PLANE_TEXT, REPLACEMENT)
};

// A gift that waits for the player, or that the game has to tell of.
class ReceivedGiftParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, id)         // by which it is collected
    JSON_LOOSE(std::int64_t, sendDate)  // Unix milliseconds, like the limit
    JSON_FIELD(std::string, sender)     // of a player the search id, of a ranking its id
    JSON_LOOSE(std::int32_t, cate)      // the position of an ItemCategory
    JSON_FIELD(std::string, itemID)     // empty when there is nothing to hand out
    JSON_LOOSE(std::int64_t, num)
    JSON_FIELD(std::string, text)
    JSON_FIELD(std::string, title)
    JSON_LOOSE(std::int64_t, limit)
    JSON_FIELD(bool, isExpired)
    JSON_LOOSE(std::int32_t, state)     // a UserMessageState
    JSON_LOOSE(std::int32_t, textType)  // a UserMessageTextType
    UserMessageSenderType::ID senderType() const {
        return static_cast<UserMessageSenderType::ID>(Get<std::int32_t>("senderType"));
    }

    ItemCategory::ID category() const { return ItemCategory::IDX_TO_ID(cate()); }
    bool Is(ItemCategory::ID kind) const { return category() == kind; }
    bool HasLimit() const { return ContainsKey("limit"); }
    bool IsRankingGift() const {
        using enum UserMessageSenderType::ID;
        return senderType() == GROUP_RANKING || senderType() == GROUP_RANKING_RESULT;
    }
};

class ReceivedGifts : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(ReceivedGiftParam, gifts)
    void AddGift(const ReceivedGiftParam& one) {
        if (!gifts()) set_gifts({});
        gifts().Add(one);
    }
};

class SpecialGifts : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(ReceivedGiftParam, gift)
    JSON_FIELD(UserDataParam, user)
    void AddGift(const ReceivedGiftParam& one) {
        if (!gift()) set_gift({});
        gift().Add(one);
    }
};

class GetGiftHistoryResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int32_t, size)
    JSON_LIST(ReceivedGiftParam, gifts)
};

class GetChipsFriendResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(UserIDNameDataParam, fromUsers)
    JSON_LOOSE(std::int64_t, freeChip, "ITEM_FCHIP")  // from all friends together
    JSON_FIELD(UserBalanceParam, balance)
};

// What the player gets for sending chips to friends.
class SendChipsFriendResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LOOSE(std::int64_t, earnedChips, "ITEM_FCHIP")  // without what the VIP rank adds
    JSON_LIST(std::string, sendUsers)                    // the friends who have got chips
    JSON_FIELD(UserBalanceParam, balance)

    // --- the wallets after the sending; 0 without a balance ---
    bool hasBalance() const { return balance() && !balance().isEmpty(); }
    std::int64_t freeChip() const { return hasBalance() ? balance().freeChip() : 0; }
    std::int64_t purchasedChip() const { return hasBalance() ? balance().purchasedChip() : 0; }
    std::int64_t freeGem() const { return hasBalance() ? balance().freeGem() : 0; }
    std::int64_t purchasedGem() const { return hasBalance() ? balance().purchasedGem() : 0; }
};

}  // namespace Kd521
