// Finished spins, as the server deals them ahead of time.
#pragma once

#include "core/JsonConverter.h"
#include "data/bonus/MiniGameParam.h"
#include "data/mission/SlotStageParam.h"

namespace Kd521 {

class SlotSpinResultBonusProgressParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int64_t, progressScale)
    JSON_ENUM(SlotMissionBonusProgressType::ID, type, SlotMissionBonusProgressType::ID::NULL_)

    // By how much a spin's mission progress counts: 1 without a bonus, and in missions that do not take part.
    // Either record can be none.
    static std::int64_t AppliedBonusProgressScale(const SlotSpinResultBonusProgressParam& bonusProgress,
                                                  const SlotStageMissionParam& stageMission);
};

// What a player need not pay for a spin.
class SpinCoupon : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(bool, freeGemHigherMaxBet)
};

class SlotSpinResultParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    // Grids: the reels stop on the first, the last stays for the next scene.
    JSON_LIST(JsonList<std::int32_t>, reels)
    JSON_FIELD(std::int32_t, payout)     // percent of the bet
    JSON_FIELD(JsonConverter, counters)  // symbols by counter: "BONUS", "FREE_SPIN", "BOSS"
    JSON_FIELD(std::int64_t, missionProgress)
    JSON_FIELD(SlotSpinResultBonusProgressParam, bonusProgress)
    JSON_FIELD(SpinCoupon, spinCoupon)
    JSON_FIELD(std::int32_t, damage)
};

class SlotSpinResultParamList : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(SlotSpinResultParam, results)
};

class SlotResultParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    // By reel kind; a kind may be missing.
    JSON_FIELD(TypedJsonDictionary<SlotSpinResultParamList>, spinResults)
    JSON_LIST(PickCardsResultParam, bonusResults)  // in the order in which the bonus games will be played
};

}  // namespace Kd521
