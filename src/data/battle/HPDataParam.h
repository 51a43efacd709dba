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
    void set_hp(std::int64_t value) { Add("hp", Clamped(value)); }

    // What is left when it is first asked, until it is set.
    std::int64_t displayHP() const {
        if (!ContainsKey("displayHP")) HPDataParam(*this).Add("displayHP", hp());
        return Get<std::int64_t>("displayHP");
    }
    void set_displayHP(std::int64_t value) { Add("displayHP", Clamped(value)); }

private:
    std::int64_t Clamped(std::int64_t value) const {
        return std::clamp<std::int64_t>(value, 0, std::max<std::int64_t>(maxHP(), 0));
    }
};

}  // namespace Kd521
