// What the game server answers: a result, or an error record that says what the client is to do about it.
#pragma once

#include "core/EnumUtil.h"
#include "net/TermParam.h"

namespace Kd521 {

class GameErrorCode : public EnumHolder<GameErrorCode> {
public:
    MEMBER_ENUM(ID, ERROR_NULL, USER_NOT_FOUND, TERMINAL_NOT_EQUAL, CONNECTION_NOT_EQUAL, HASH_NOT_EQUAL,
                UNKNOWN_REQUEST, FBINFO_NOT_FOUND, DATA_NOT_FOUND, COMPLETED_YET, UNKNOWN_PLATFORM,
                UNSOLVED_PURCHASE, INVALID_REQUEST, ON_MAINTENANCE, SERVICE_END_OLD, INVALID_CLIENT_VERSION,
                GET_FACEBOOK_INFO_FAILD, THANK_YOU_KESTRUNE_STAFFS)
};

class GameErrorReactionCode : public EnumHolder<GameErrorReactionCode> {
public:
    MEMBER_ENUM(ID,
                ERROR_NULL,  // as RESTART
                RETRY,       // the player can send the call again
                REMOVE,      // the call is given up once the player has read why
                RESTART,     // nothing but a new start of the game helps
                ENTRUST)     // the caller deals with it, the player sees nothing
};

// Not used by the game so far. The ids of an older catalogue of errors.
class ErrorID : public EnumHolder<ErrorID> {
public:
    MEMBER_ENUM(ID, ERR_ID_NULL, ERR_ID_RESOURCE_LOAD_ERROR, ERR_ID_NET_LOST_ERROR,
                ERR_ID_SVR_FAILED_CREATE_USER = 4, ERR_ID_SVR_FAILED_DECRYPT_REQUEST,
                ERR_ID_SVR_USER_NOT_FOUND, ERR_ID_SVR_TERMINAL_ID_DISCORD, ERR_ID_SVR_TMPKEY_DISCORD,
                ERR_ID_SVR_HASH_NOT_FOUND, ERR_ID_SVR_HASH_DISCORD, ERR_ID_SVR_PASS_LENGTH,
                ERR_ID_SVR_PASS_INVALID, ERR_ID_SVR_STAGE_NOT_OPEN, ERR_ID_SVR_COST_NOT_ENOUGH,
                ERR_ID_SVR_HAVELIMIT, ERR_ID_SVR_DECK_WRONG, ERR_ID_SVR_DECKCOST_OVER,
                ERR_ID_SVR_NOT_ACHIEVED, ERR_ID_SVR_OBTAINED_YET, ERR_ID_SVR_PLATFORM_UNKNOWN,
                ERR_ID_SVR_PURCHASE_NOT_FOUND, ERR_ID_SVR_PURCHASE_CANCELED, ERR_ID_SVR_PURCHASE_OVER,
                ERR_ID_SVR_FRIEND_OVER, ERR_ID_SVR_TARGET_FRIEND_OVER, ERR_ID_SVR_HELPER_NOT_RELOAD,
                ERR_ID_SVR_NODATA, ERR_ID_SVR_STATICDATA, ERR_ID_SVR_NULL, ERR_ID_SVR_GAE,
                ERR_ID_SVR_SOMETHING, ERR_ID_SVR_VER_CHANGED, ERR_ID_SVR_DATA_SETTLED,
                ERR_ID_SVR_FAILED_ACCESS_FACEBOOK, ERR_ID_SVR_ON_MAINTENANCE, ERR_ID_SVR_DISCORD_HASH,
                ERR_ID_SVR_NAME_NG, ERR_ID_SVR_FAILED_LOGIN_FACEBOOK)
};

class ErrorMessageReplaceParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, target)
    JSON_FIELD(std::string, value)
};

// A text of the server's own choice for the error window.
class ErrorWindowParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, messageID)
    JSON_LIST(ErrorMessageReplaceParam, replace)

    void AddReplace(const std::string& target, const std::string& value) {
        ErrorMessageReplaceParam entry;
        entry.set_target(target);
        entry.set_value(value);
        if (!replace()) set_replace({});
        replace().Add(entry);
    }
};

class ErrorParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    // Numbers without a name are kept: the player is shown them.
    GameErrorCode::ID code() const { return static_cast<GameErrorCode::ID>(Get<std::int32_t>("code")); }
    void set_code(GameErrorCode::ID value) { Add("code", value); }
    GameErrorReactionCode::ID reaction() const {
        return static_cast<GameErrorReactionCode::ID>(Get<std::int32_t>("reaction"));
    }
    void set_reaction(GameErrorReactionCode::ID value) { Add("reaction", value); }
    JSON_FIELD(ErrorWindowParam, window)
    JSON_FIELD(MiliTermParam, maintenance)
    JSON_FIELD(std::int32_t, requestCode)
};

class GameResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    // The operation's own record, under the class that the caller knows; none when the call has failed.
    template <class T = JsonConverter>
    T result() const {
        return *this && !isError() ? Get<T>("result") : T(nullptr);
    }
    JSON_FIELD(ErrorParam, error)
    JSON_FIELD(std::int32_t, code)  // the GameRequestCode that it answers

    bool isError() const { return static_cast<bool>(error()); }
};

// The answers to several calls at once.
class ApiCombinedResponseParameter : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(GameResponseParam, resultList)
    JSON_FIELD(ErrorParam, error)
    bool isError() const { return static_cast<bool>(error()); }
};

}  // namespace Kd521
