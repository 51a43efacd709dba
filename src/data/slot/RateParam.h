// A value and how often it is drawn.
#pragma once

#include "core/JsonConverter.h"

namespace Kd384 {

class RateParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, val)
    JSON_FIELD(std::int32_t, rate)
};

}  // namespace Kd384
