// A gift that waits for the player.
#pragma once

#include "core/EnumUtil.h"
#include "core/JsonConverter.h"

namespace Kd521 {

class UserMessageSenderType : public PjSystem::EnumHolder<UserMessageSenderType> {
public:
    MEMBER_ENUM(ID, SENDER_NULL, USER, ADMIN, FEED, FEED_RETURN, GROUP_RANKING, GROUP_RANKING_RESULT)
};

class ReceivedGiftParam : public PjSystem::JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_ENUM(UserMessageSenderType::ID, senderType, UserMessageSenderType::ID::SENDER_NULL)
    JSON_FIELD(std::string, sender)  // of a ranking its number
    JSON_FIELD(std::string, itemID)  // empty when there is nothing in it after all

    bool IsRankingGift() const {
        return senderType() == UserMessageSenderType::ID::GROUP_RANKING ||
               senderType() == UserMessageSenderType::ID::GROUP_RANKING_RESULT;
    }
};

}  // namespace Kd521
