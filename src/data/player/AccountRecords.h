// How accounts are created and opened.
#pragma once

#include "data/player/UserRecords.h"
#include "data/reward/LoginBonusDataParam.h"

namespace Kd521 {

class CreateAccountParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int32_t, lang)  // of the device; -1 for one that the game does not speak
    JSON_FIELD(std::string, appleUserID)
};

// The answer to a new account.
class NewGameResponse : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LOOSE(std::string, userID)
    JSON_LOOSE(std::string, searchID)    // the public id
    JSON_LOOSE(std::string, terminalID)  // of this device
    JSON_LOOSE(std::string, connectID)   // of this login
    JSON_LOOSE(std::string, encryptKey)  // of the account
    JSON_LIST(std::string, bonuses)
    JSON_FIELD(JsonConverter, schedules)  // term ids, each with a list of [start, end]
    JSON_FIELD(LoginBonusDataParam, loginBonus)
    JSON_FIELD(ConsecutiveLoginBonusParam, consecutiveLoginBonus)
    JSON_FIELD(std::string, guestUserToken)  // opens the guest's account from now on
};

class LoginResponse : public NewGameResponse {
public:
    using NewGameResponse::NewGameResponse;

    JSON_FIELD(bool, exist)  // whether the server knows the account
    JSON_LOOSE(std::string, lastPlayed)
    JSON_FIELD(UserDataParam, user)
};

// The answer to the first look into the lobby on a new day.
class UserLoginResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(UserDataParam, user)
    JSON_FIELD(JsonConverter, schedules)  // as a login has them: a game can run for longer than they reach
    JSON_FIELD(LoginBonusDataParam, loginBonus)
    JSON_FIELD(ConsecutiveLoginBonusParam, consecutiveLoginBonus)
};

}  // namespace Kd521
