// What reports say of a spin on a battle machine.
#pragma once

#include "core/JsonConverter.h"

namespace Kd521 {

class SlotBattleAttackLogParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, prevReel)
    JSON_FIELD(std::int32_t, baseDamage)  // cells with attack symbols
    JSON_FIELD(std::int32_t, totalDamage)
    JSON_FIELD(std::string, bossID)
    JSON_FIELD(std::int64_t, hp)
    JSON_FIELD(std::int64_t, maxHp)
    JSON_FIELD(std::int32_t, escapeTurn)  // spins until the boss runs away
    JSON_FIELD(std::string, scaleAttackID)
    JSON_FIELD(std::string, note)
};

class SlotBossBattleLogParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, type)
    JSON_FIELD(std::string, reel)
    JSON_FIELD(std::string, prevReel)
    JSON_FIELD(SlotBattleAttackLogParam, attackLog)
    JSON_FIELD(JsonConverter, leftReelCounts)
    JSON_FIELD(std::int32_t, leftFreeSpinCount)
};

}  // namespace Kd521
