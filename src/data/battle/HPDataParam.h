// Hit points, those that are left and those that the player has been shown so far.
#pragma once

#include <algorithm>

#include "core/JsonConverter.h"

namespace Kd521 {

class HPDataParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int64_t, maxHP)
    std::int64_t hp() const { return Get<std::int64_t>("hp"); }
    void set_hp(std::int64_t value) { Add("hp", Clamped(value)); }

    // The hit points on the screen. Until they are set, those that were left at the first call.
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

// What a gauge reads of hit points. It follows the record from which it was made.
class HPModel {
public:
    explicit HPModel(HPDataParam data) : data_(std::move(data)) {}

    std::int64_t hp() const { return data_.hp(); }
    std::int64_t maxHP() const { return data_.maxHP(); }
    std::int64_t displayHP() const { return data_.displayHP(); }
    float ratio() const {  // of what is shown
        return maxHP() > 0 ? static_cast<float>(displayHP()) / static_cast<float>(maxHP()) : 0;
    }

private:
    HPDataParam data_;
};

}  // namespace Kd521
