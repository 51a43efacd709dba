// A gift that waits for the player, or that the game has to tell of.
#pragma once

#include "core/JsonConverter.h"
#include "data/store/ItemCategory.h"

namespace Kd521 {

class UserMessageSenderType {
public:
    MEMBER_ENUM(ID, NULL_, USER, ADMIN, FEED, FEED_RETURN, GROUP_RANKING, GROUP_RANKING_RESULT)
};

class ReceivedGiftParam : public PjSystem::JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, itemID)  // empty when something has gone wrong with it
    JSON_FIELD(std::string, sender)  // for a ranking its id
    JSON_FIELD(std::int64_t, num)
    ItemCategory::ID cate() const { return static_cast<ItemCategory::ID>(Get<std::int32_t>("cate")); }
    UserMessageSenderType::ID senderType() const {
        return static_cast<UserMessageSenderType::ID>(Get<std::int32_t>("senderType"));
    }

    bool IsRankingGift() const {
        using enum UserMessageSenderType::ID;
        return senderType() == GROUP_RANKING || senderType() == GROUP_RANKING_RESULT;
    }
};

}  // namespace Kd521
