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

// A gift that waits for the player, or that the game has to tell of.
class ReceivedGiftParam : public PjSystem::JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, id)        // by which it is collected
    JSON_LOOSE(std::int64_t, sendDate)  // Unix milliseconds, like the limit
    JSON_FIELD(std::string, sender)    // of a player the search id, of a ranking its id
    JSON_LOOSE(std::int32_t, cate)     // the position of an ItemCategory
    JSON_FIELD(std::string, itemID)    // empty when there is nothing to hand out
    JSON_LOOSE(std::int64_t, num)
    JSON_FIELD(std::string, text)
    JSON_LOOSE(std::int64_t, limit)
    JSON_FIELD(bool, isExpired)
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

class ReceivedGifts : public PjSystem::JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(ReceivedGiftParam, gifts)
};

class SpecialGifts : public PjSystem::JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(ReceivedGiftParam, gift)
    JSON_FIELD(UserDataParam, user)
};

class GetGiftHistoryResponseParam : public PjSystem::JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(ReceivedGiftParam, gifts)
};

class GetChipsFriendResponseParam : public PjSystem::JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(UserIDNameDataParam, fromUsers)
    JSON_LOOSE(std::int64_t, freeChip, "ITEM_FCHIP")  // all of them together
    JSON_FIELD(UserBalanceParam, balance)
};

// What the player gets for sending.
class SendChipsFriendResponseParam : public PjSystem::JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LOOSE(std::int64_t, freeChip, "ITEM_FCHIP")
    JSON_FIELD(UserBalanceParam, balance)
};

}  // namespace Kd521
