// Not used by the game so far. How older machine records describe a bonus game. The game itself reads only
// MiniGameParam; these keep such a record whole for whoever reads and writes one.
#pragma once

#include "core/JsonConverter.h"
#include "data/slot/RateParam.h"

namespace Kd521 {

class SlotMiniGameRateParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int32_t, rate)
    JSON_FIELD(std::string, type)
    JSON_FIELD(std::int32_t, val)
};

class SlotMiniGameRateGroupParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(RateParam, lotGroup)
    JSON_FIELD(JsonConverter, groups)

    void AddLotGroup(RateParam row) {
        JsonList<RateParam> rows = lotGroup() ? lotGroup() : JsonList<RateParam>();
        rows.Add(std::move(row));
        set_lotGroup(rows);
    }
};

class SlotMiniGameRuleParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int32_t, puts)
    JSON_FIELD(std::int32_t, maxPick)
    JSON_FIELD(std::int32_t, wrongCount)
};

class SlotMiniGameParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int32_t, needs)
    JSON_FIELD(std::string, type)
    JSON_FIELD(SlotMiniGameRuleParam, rule)
    JSON_FIELD(JsonConverter, rates)
};

}  // namespace Kd521
