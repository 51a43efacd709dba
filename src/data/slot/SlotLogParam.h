// What the play log reports. Amounts are texts with commas.
#pragma once

#include "core/JsonConverter.h"

namespace Kd521 {

class ChipTransitionLogParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, before)
    JSON_FIELD(std::string, after)
    JSON_FIELD(std::string, win)
};

class ChipDifferenceLogParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(ChipTransitionLogParam, client)
    JSON_FIELD(ChipTransitionLogParam, server)
    JSON_FIELD(std::string, diff)
};

// How many spins of a list came from each kind of reels.
class ConsumedReelCountLogParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;
    ConsumedReelCountLogParam() : JsonConverter(R"({"DEFAULT": 0, "FREE_SPIN": 0, "COME_BOSS": 0})") {}
};

class NotMachedChipLogParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(ChipDifferenceLogParam, diff)
    JSON_LIST(JsonConverter, clientReels)
    JSON_LIST(JsonConverter, serverReels)
    JSON_FIELD(JsonConverter, consumedReelCount)
};

}  // namespace Kd521
