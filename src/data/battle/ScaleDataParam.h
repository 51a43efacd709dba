// Levels of attacking and of collecting that the player can pay for with gems.
#pragma once

#include "data/ParamDataManagerBase.h"
#include "data/player/UserRecords.h"

namespace Kd521 {

class ScaleAttackDataParam : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::int32_t, id)
    JSON_FIELD(std::string, scaleAttackID)  // none for the level that costs nothing
    JSON_FIELD(std::int32_t, gem)           // for each spin
    JSON_FIELD_OR(std::int32_t, scale, 1)   // of the damage

    const std::string& GetKey() const { return scaleAttackID(); }
};

class ScaleCollectDataParam : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::int32_t, id)
    JSON_FIELD(std::string, scaleCollectID)
    JSON_FIELD(std::int32_t, gem)
    JSON_FIELD_OR(std::int32_t, scale, 1)  // of the items

    const std::string& GetKey() const { return scaleCollectID(); }
};

// The level of attacking with which the server counts from now on.
class UpdateScaleAttackResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, scaleAttackID)
    JSON_FIELD(bool, isSuccess)
    JSON_FIELD(UserBalanceParam, balance)
};

}  // namespace Kd521
