// A picture of which a frame shows only a part: where it lies inside the frame, and how large.
#pragma once

#include "core/JsonConverter.h"

namespace Kd521 {

class ClipDisplayParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(float, clipOffsetX)
    JSON_FIELD(float, clipOffsetY)
    float clipScaleX() const { return Scale("clipScaleX"); }
    float clipScaleY() const { return Scale("clipScaleY"); }

    bool IsNull() const { return isEmpty(); }  // of a key that a table lacks

private:
    // A missing scale reads as 0, at which nothing would be seen: it counts as 1.
    float Scale(const JsonKey& key) const {
        const auto scale = Get<float>(key);
        return scale == 0 ? 1 : scale;
    }
};

}  // namespace Kd521
