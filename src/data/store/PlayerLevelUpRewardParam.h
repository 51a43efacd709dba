// What a new level of the player brings.
#pragma once

#include "core/JsonConverter.h"

namespace Kd521 {

class PlayerLevelUpRewardParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int64_t, chipValue)
    JSON_FIELD(std::int64_t, gemValue)
    JSON_FIELD(std::int64_t, freeVipValue)
    JSON_FIELD(std::int32_t, level)
    JSON_FIELD(std::string, cardID)
    JSON_FIELD(std::string, slotID)
};

}  // namespace Kd521
