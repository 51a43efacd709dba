// What the server tells of the room in which the player plays with others: who is there, and what has
// happened.
#pragma once

#include "core/TimeUtil.h"
#include "data/player/AbstractPlayerData.h"

namespace Kd521 {

// What has happened in the room. The value that comes with it is a payout, a level, or 1 for wine.
ENUM(SlotWithOthersRoomInfoType, NONE, BIG_WIN, MEGA_WIN, EPIC_WIN, LEVEL_UP, SEND_WINE, INVITE_ROOM,
     ROOM_FULL)

class SlotWithOthersUserParam : public JsonConverter, public IUserBasicParam {
public:
    using JsonConverter::JsonConverter;
    SlotWithOthersUserParam() = default;
    explicit SlotWithOthersUserParam(const AbstractPlayerData& player);

    const std::string& name() const override { return Get<std::string>("name"); }
    const std::string& searchID() const override { return Get<std::string>("searchID"); }
    const std::string& facebookID() const override { return Get<std::string>("facebookID"); }
    JSON_FIELD(std::string, favoriteCardID)
    JSON_FIELD(std::int64_t, vipPoint)
    JSON_FIELD(std::int64_t, freeVipPoint)
    JSON_FIELD(std::int64_t, playerLevel, "userLevel")
    JSON_FIELD(bool, isFollowee)  // the player of this device follows this one
    JSON_FIELD(std::int64_t, stage, "stageProgress")
    JSON_FIELD(std::int64_t, todayPayout)

    bool IsMe() const;
};

class SlotWithOthersRoomInfoParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int64_t, date)  // Unix milliseconds
    JSON_FIELD(std::string, searchID)
    JSON_ENUM(SlotWithOthersRoomInfoType, type, SlotWithOthersRoomInfoType::NONE)
    JSON_FIELD(std::int64_t, value)
    JSON_FIELD(float, delay)  // seconds to wait before it is shown; set by the client
    // Of invitations:
    JSON_FIELD(std::string, roomID)
    JSON_FIELD(std::string, name)
    JSON_FIELD(std::string, facebookID)
    // Who gets the wine; set by the client, too.
    JSON_LIST(std::string, sendWineToList, "wineSendList")

    std::int64_t GetDate100Nano() const { return TimeUtil::ToDateTime100Nano(date()); }
    std::string GetDateStr() const;

    static SlotWithOthersRoomInfoParam CreateSendWineInfo(const std::string& searchID,
                                                          const JsonList<std::string>& receivers = nullptr);
    static SlotWithOthersRoomInfoParam CreateInviteRoomInfo(const std::string& name,
                                                            const std::string& roomID,
                                                            const std::string& facebookID);
};

class SlotWithOthersResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, roomID)
    JSON_LIST(SlotWithOthersUserParam, users)  // the player of this device, too
    JSON_FIELD(bool, isJoined)
    JSON_FIELD(TypedJsonDictionary<SlotWithOthersRoomInfoParam>, infos)  // each under a key of its own
};

class SlotWithOthersInviteParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;
    SlotWithOthersInviteParam() = default;
    SlotWithOthersInviteParam(const std::string& name, const std::string& roomID,
                              const std::string& facebookID) {
        set_name(name);
        set_roomID(roomID);
        set_facebookID(facebookID);
    }

    JSON_FIELD(std::int64_t, date)
    JSON_FIELD(std::string, name)
    JSON_FIELD(std::string, roomID)
    JSON_FIELD(std::string, facebookID)
};

class SendWineResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(UserBalanceParam, balance)
};

}  // namespace Kd521
