// What the game server is asked about messages between players. Gifts are one kind of them.
#pragma once

#include <optional>

#include "core/JsonConverter.h"
#include "net/ApiRequestBase.h"
#include "net/RequestOperations.h"

namespace Kd384 {

// What a message carries when it is a gift.
class SendGiftParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, giftID)  // a row of the catalogue
};

}  // namespace Kd384

namespace PjSystem {

// So many things for one friend, before anything is sent.
struct SendGiftParam {
    std::optional<std::string> toID;
    std::int32_t num = 0;

    void Init() { *this = {}; }
};

}  // namespace PjSystem

namespace Kd521 {

// --- sending ---

class SendMessageParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(std::string, fbIDs)         // who gets it, by ids of the social network
    JSON_LIST(std::string, addresseeIDs)  // and by search ids
    JSON_FIELD(std::int32_t, type)        // a UserMessageType, as in all records below
    JSON_FIELD(JsonConverter, param)      // what that kind carries
    void AddFbID(const std::string& id) {
        if (!fbIDs()) set_fbIDs({});
        fbIDs().Add(id);
    }
    void AddAddresseeID(const std::string& id) {
        if (!addresseeIDs()) set_addresseeIDs({});
        addresseeIDs().Add(id);
    }
};

class GetMessageRecordParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int32_t, type)
};

// --- receiving ---

class ReceiveMessageParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int32_t, type)
    JSON_LIST(std::string, ids)
};

// --- counting ---

class GetMessageCountParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(std::int32_t, types)
};

class GetMessageCountResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int32_t, type)
    JSON_FIELD(std::int32_t, count)
};

class GetMessageCountResponse : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(GetMessageCountResponseParam, counts)
    void AddCounts(const GetMessageCountResponseParam& count) {
        if (!counts()) set_counts({});
        counts().Add(count);
    }
};

class ApiGetMessageCountRequest
    : public ApiRequest<GameRequestCode::ID::GET_MESSAGE_COUNT, GetMessageCountResponse> {
public:
    explicit ApiGetMessageCountRequest(UserMessageType::ID type, Completion onComplete = {})
        : ApiRequest(std::move(onComplete)) {
        GetMessageCountParam param;
        param.set_types({static_cast<std::int32_t>(type)});
        RequestParam = JsonConverter(param);
    }
};

// The answer has no fields yet.
class GetGiftSummaryResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;
};

}  // namespace Kd521
