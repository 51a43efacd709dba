// What a call to the game server is made of: what is asked, who asks from which build, and what proves it.
#pragma once

#include "core/JsonConverter.h"

namespace Kd521 {

class GameRequestCore : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int32_t, code)  // a GameRequestCode
    JSON_FIELD(std::string, id)     // of this call alone
    JSON_FIELD(JsonConverter, param)
};

class GameRequestCoreList : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(GameRequestCore, coreList)
};

class VersionParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int32_t, num)
    JSON_FIELD(std::string, str)
};

class ClientInfo : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(bool, isEditor)
    JSON_FIELD(std::string, platform)
    JSON_FIELD(std::int64_t, time)  // Unix milliseconds
    JSON_FIELD(VersionParam, ver)
    JSON_FIELD(bool, isGuest)
};

// Credentials of the social network, the platform and the guest account.
class FacebookInfoParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, id)
    JSON_FIELD(std::string, token)
    JSON_FIELD(std::string, bToken)
    JSON_FIELD(std::string, guestUserToken)
    JSON_FIELD(std::string, appleUserID)
};

class VerifyParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, userID)
    JSON_FIELD(std::string, connectID)
    JSON_FIELD(std::string, terminalID)
    JSON_FIELD(std::string, hash)
    JSON_FIELD(std::int32_t, keyIdx)
    JSON_FIELD(std::string, responseKey)  // with which the server enciphers its answer
    JSON_FIELD(FacebookInfoParam, fbInfo)
};

// The envelope: the parts as enciphered texts.
class GameRequestParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, core)
    JSON_FIELD(std::string, client)
    JSON_FIELD(std::string, verify)
};

// The same for several calls at once.
class ApiCombinedRequestParameter : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, coreList)
    JSON_FIELD(std::string, client)
    JSON_FIELD(std::string, verify)
};

}  // namespace Kd521
