// What a web page can tell the game in its address. Only a build for web pages has one.
#pragma once

#include "core/JsonConverter.h"

namespace Kd521 {

class GameURLParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    // From "enableGuest=1&searchID=abc". Pieces without a value are left out.
    static GameURLParam FromQuery(std::string_view query);

    JSON_LOOSE(bool, enableGuest)
};

class GameURL {
public:
    static GameURLParam GetGameURLParam() {
        GameURLParam param;
        param.set_enableGuest(false);
        return param;
    }
    static bool IsEnableGuest() { return GetGameURLParam().enableGuest(); }
    static std::string GetSearchID() { return {}; }
};

}  // namespace Kd521
