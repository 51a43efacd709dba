// The room in which the player plays with others.
#pragma once

#include "core/JsonConverter.h"
#include "core/WorkBase.h"
#include "data/GameDataManager.h"
#include "data/slot/WinLevel.h"
#include "net/AsyncNetworkManager.h"

namespace Kd521 {

class SlotWithOthersResponseParam : public PjSystem::JsonConverter {
public:
    using JsonConverter::JsonConverter;
};

ENUM(SlotWithOthersRoomInfoType, NULL_, BIG_WIN, MEGA_WIN, EPIC_WIN, LEVEL_UP)

class SendRoomInfoRequestParam : public PjSystem::JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, type)
    JSON_FIELD(std::int64_t, value)

    static SendRoomInfoRequestParam CreateBigWinInfo(WIN_LEVEL level, std::int64_t payout) {
        using enum SlotWithOthersRoomInfoType;
        return Create(level == WIN_LEVEL::LV3   ? EPIC_WIN
                      : level == WIN_LEVEL::LV2 ? MEGA_WIN
                                                : BIG_WIN,
                      payout);
    }
    static SendRoomInfoRequestParam CreateLevelUpInfo(std::int64_t level) {
        return Create(SlotWithOthersRoomInfoType::LEVEL_UP, level);
    }

private:
    static SendRoomInfoRequestParam Create(SlotWithOthersRoomInfoType type, std::int64_t value) {
        SendRoomInfoRequestParam param;
        param.set_type(engine::EnumText(type));
        param.set_value(value);
        return param;
    }
};

class ApiSendRoomInfoRequest : public ApiRequest<GameRequestCode::ID::SEND_ROOM_INFO> {
public:
    explicit ApiSendRoomInfoRequest(const SendRoomInfoRequestParam& info) {
        RequestParam = JsonConverter(info);
    }

    // Nobody waits for the answer.
    static void Send(const SendRoomInfoRequestParam& info) {
        AsyncNetworkManager::SendRequestAsync(engine::Ref(engine::NewObject<ApiSendRoomInfoRequest>(info)));
    }
};

// There are no rooms yet.
class WorkSlotWithOthers : public PjSystem::WorkBase {
public:
    void SetSlotWithOthersResponse(const SlotWithOthersResponseParam& response) {}
    void DisplayBigWinNoticeIfNeeded() {}

    // Whether the others in the room hear of what the player wins.
    static bool IsEnableSlotWithOthersSendRoomInfo() {
        return GameDataManager::IsEnableGameFlag(GameParamType::ID::ENABLE_SLOT_WITH_OTHERS) &&
               GameDataManager::IsEnableGameFlag(GameParamType::ID::ENABLE_SLOT_WITH_OTHERS_SEND_ROOM_INFO);
    }
};

}  // namespace Kd521
