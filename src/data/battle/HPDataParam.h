// Hit points, those that are left and those that the player has been shown so far.
#pragma once

#include <algorithm>

#include "core/JsonConverter.h"

namespace Kd521 {

class HPDataParam : public PjSystem::JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int64_t, maxHP)
    std::int64_t hp() const { return Get<std::int64_t>("hp"); }
    void set_hp(std::int64_t value) {
        Add("hp", std::clamp<std::int64_t>(value, 0, std::max<std::int64_t>(maxHP(), 0)));
    }

    // Equal to `hp` until it is set.
    std::int64_t displayHP() const {
        return ContainsKey("displayHP") ? Get<std::int64_t>("displayHP") : hp();
    }
    void set_displayHP(std::int64_t value) { Add("displayHP", value); }
};

}  // namespace Kd521
