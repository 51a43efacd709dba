// The boss on the screen, as the server counts it.
#pragma once

#include <algorithm>

#include "core/JsonConverter.h"

namespace Kd521 {

using PjSystem::JsonConverter;

class HPDataParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int64_t, maxHP)
    std::int64_t hp() const { return Get<std::int64_t>("hp"); }
    void set_hp(std::int64_t value) {
        Add("hp", std::clamp<std::int64_t>(value, 0, std::max<std::int64_t>(maxHP(), 0)));
    }
};

class CurrentBossStatusResponseParam : public HPDataParam {
public:
    using HPDataParam::HPDataParam;

    JSON_FIELD(std::string, bossID)
    JSON_FIELD(std::int32_t, spinLimit)
    JSON_FIELD(std::int32_t, spinCount)
    JSON_FIELD(std::string, targetUserfacebookID, "facebookID")  // of the player whom the boss stands for
    JSON_FIELD(std::string, targetUserName, "name")
    JSON_FIELD(std::string, dummySpriteName)
};

}  // namespace Kd521
