// Links that players share: the server turns what a link names into a gift.
#pragma once

#include "net/ApiRequestBase.h"

namespace Kd521 {

class GetGiftLinkItemParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, itemID)  // a gift, or else
    JSON_FIELD(std::string, feedID)  // the post that was shared
    JSON_FIELD(bool, isGiftBox)      // whether the game was running already
};

class GetGiftLinkItemResponse : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(bool, success)
};

class ApiGetGiftLinkItemRequest
    : public ApiRequest<GameRequestCode::ID::GET_GIFT_LINK_ITEM, GetGiftLinkItemResponse> {
public:
    ApiGetGiftLinkItemRequest(const GetGiftLinkItemParam& param, Completion onComplete = {})
        : ApiRequest(std::move(onComplete)) {
        RequestParam = JsonConverter(param);
    }
};

}  // namespace Kd521
