// What the server says of a user: the whole record, the money in it, and the small records that travel with
// it. A field that is missing leaves what the client knows as it is, except in a core or a balance: there
// all but VIP points count as 0 or empty.
#pragma once

#include "core/JsonConverter.h"

namespace Kd521 {

class UserCoreDataParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, name)
    JSON_FIELD(std::int64_t, free)  // chips
    JSON_FIELD(std::int64_t, purchased)
    JSON_FIELD(std::int64_t, freeGem)
    JSON_FIELD(std::int64_t, purchasedGem)
    JSON_FIELD(std::int64_t, freeVip)
    JSON_FIELD(std::int64_t, vip)  // purchased points
    JSON_FIELD(std::int64_t, exp)
    JSON_FIELD(std::int64_t, level)
};

class UserBalanceParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int64_t, freeChip)
    JSON_FIELD(std::int64_t, purchasedChip)
    JSON_FIELD(std::int64_t, freeGem)
    JSON_FIELD(std::int64_t, purchasedGem)
    JSON_FIELD(std::int64_t, vipPoint)
    JSON_FIELD(std::int64_t, freeVipPoint)
};

class UserTimeStampParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LOOSE(std::int64_t, time)
};

class UserGameFlagParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(JsonValue, flags)  // the bytes of the user's flag set
};

class EventStageProgressParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, eventId)
    JSON_FIELD(std::int32_t, stage)
};

class UserDataParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    static UserDataParam GetNewAccountParam() {
        UserDataParam user;
        user.set_core(UserCoreDataParam());
        return user;
    }

    JSON_FIELD(std::string, searchID, "id")  // the public id
    JSON_FIELD(UserCoreDataParam, core)
    JSON_FIELD(std::string, fbID)
    JSON_FIELD(std::int64_t, lastLogin)  // Unix milliseconds
    JSON_FIELD(UserTimeStampParam, lastTimeBonus, "timeBonus")
    JSON_FIELD(UserGameFlagParam, flag)
    JSON_FIELD(std::int64_t, loginCount)
    JSON_FIELD(std::int64_t, created)  // Unix milliseconds
    JSON_FIELD(std::int64_t, bank)
    JSON_FIELD(UserTimeStampParam, shopFreeChip)
    JSON_FIELD(JsonConverter, stack)  // item ids with their counts
    JSON_FIELD(std::int64_t, stage)   // on the normal map
    JSON_FIELD(JsonConverter, cards)
    JSON_LIST(EventStageProgressParam, eventStage)
    JSON_LIST(std::int32_t, openedUpdateInfoIDs)
    JSON_FIELD(std::string, favoriteCardID)
    JSON_FIELD(std::string, favoriteSlotID)
    JSON_FIELD(std::int64_t, eventItemCount, "eventItemNum")
    JSON_FIELD(JsonConverter, cardRewards)
    JSON_FIELD(std::int32_t, likeCount)
    std::int32_t friendCount() const;  // -1 when the record has no count, or the game no friends
};

class UserIDNameDataParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, searchID, "id")
    JSON_FIELD(std::string, facebookID)
    JSON_FIELD(std::string, name)
};

class UserDataParamList : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(UserDataParam, users)
    void AddUser(const UserDataParam& user) {
        if (!users()) set_users({});
        users().Add(user);
    }
};

}  // namespace Kd521
