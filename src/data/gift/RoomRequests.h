// What the player tells the others in the room, and whom they can ask to come:
//
//     ApiSendRoomInfoRequest::Send(SendRoomInfoRequestParam::CreateLevelUpInfo(12));
#pragma once

#include "data/gift/SlotWithOthersParam.h"
#include "data/slot/WinLevel.h"
#include "data/social/FriendRecords.h"
#include "net/AsyncNetworkManager.h"

namespace Kd521 {

// The body of a room message: a type with either a number or a search id. The second constructor
// argument decides which of the two fields is filled, and the other is not set. The Create
// functions pair each type with the field that belongs to it.
class SendRoomInfoRequestParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;
    SendRoomInfoRequestParam() = default;
    SendRoomInfoRequestParam(const std::string& type, std::int64_t value) {
        set_type(type);
        set_value(value);
    }
    SendRoomInfoRequestParam(const std::string& type, const std::string& searchID) {
        set_type(type);
        set_searchID(searchID);
    }

    JSON_FIELD(std::string, type)
    JSON_FIELD(std::int64_t, value)
    JSON_FIELD(std::string, searchID)  // who is invited

    static SendRoomInfoRequestParam CreateBigWinInfo(WIN_LEVEL level, std::int64_t payout) {
        // Any level other than LV3 and LV2 is told as "BIG_WIN". The payout travels in `value`.
        return {level == WIN_LEVEL::LV3   ? "EPIC_WIN"
                : level == WIN_LEVEL::LV2 ? "MEGA_WIN"
                                          : "BIG_WIN",
                payout};
    }
    // Here `value` is the level reached, so 12 sends "LEVEL_UP" with 12.
    static SendRoomInfoRequestParam CreateLevelUpInfo(std::int64_t level) { return {"LEVEL_UP", level}; }
    static SendRoomInfoRequestParam CreateSendWineInfo() { return {"SEND_WINE", 1}; }
    static SendRoomInfoRequestParam CreateInviteRoomInfo(const std::string& searchID) {
        // A string as second argument selects the constructor that sets searchID and leaves
        // `value` out.
        return {"INVITE_ROOM", searchID};
    }
};

class GetInvitableFriendsResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(InvitableUserParam, users)
};

class InviteMyRoomResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(bool, isSuccess)
};

// Declares no fields, so the answer offers nothing of its own to read.
class AcceptInviteRoomResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;
};

class ApiSendRoomInfoRequest : public ApiRequest<GameRequestCode::ID::SEND_ROOM_INFO> {
public:
    explicit ApiSendRoomInfoRequest(const SendRoomInfoRequestParam& info, Completion onComplete = {})
        : ApiRequest(std::move(onComplete)) {
        // The whole record becomes the body of the request.
        RequestParam = JsonConverter(info);
    }

    // Nobody waits for the answer.
    static void Send(const SendRoomInfoRequestParam& info) {
        // No completion is passed, so nothing is called back when the answer comes. The new
        // request goes to the network manager in a Ref, and the caller keeps no handle to it.
        AsyncNetworkManager::SendRequestAsync(Ref(NewObject<ApiSendRoomInfoRequest>(info)));
    }
};

// Adds no parameters: the request is made with the constructors of ApiRequest alone.
class ApiGetInvitableFriendsRequest
    : public ApiRequest<GameRequestCode::ID::GET_INVITABLE_FRIENDS, GetInvitableFriendsResponseParam> {
public:
    using ApiRequest::ApiRequest;
};

class ApiInviteMyRoomRequest
    : public ApiRequest<GameRequestCode::ID::INVITE_MY_ROOM, InviteMyRoomResponseParam> {
public:
    // The completion has no default here, unlike in ApiSendRoomInfoRequest, so a caller must
    // decide what happens with isSuccess.
    ApiInviteMyRoomRequest(const std::string& searchID, Completion onComplete)
        : ApiRequest(std::move(onComplete)) {
        // The single parameter is added directly, without a record of its own.
        RequestParam.Add("searchID", searchID);
    }
};

}  // namespace Kd521
