// What the social network says of users and money.
#pragma once

#include "core/JsonConverter.h"

namespace Kd521 {

using PjSystem::JsonConverter;

class FacebookAPIUserParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, facebookID, "id")
    JSON_FIELD(std::string, name)
    JSON_FIELD(std::string, firstName, "first_name")
    JSON_FIELD(std::string, lastName, "last_name")
};

class FacebookCurrency : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int64_t, currency_offset)
    JSON_FIELD(float, usd_exchange)
    JSON_FIELD(float, usd_exchange_inverse)
    JSON_FIELD(std::string, user_currency)
};

// The answer of the game server to where shared pictures and the master data are.
class FacebookShareIcon : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, domain)
    JSON_LOOSE(std::string, appSecret, "secret")
    JSON_FIELD(std::string, clientToken)
};

}  // namespace Kd521
