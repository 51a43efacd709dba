// How far a player has come in a stage, and what the server says of it.
#pragma once

#include "data/mission/SlotStageParam.h"

namespace Kd521 {

class UserMissionProgressParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int64_t, progress)
    JSON_FIELD(std::int32_t, spins)  // outside free spins
    JSON_FIELD(std::int32_t, spinsLeftExtensionCount)
    JSON_FIELD(std::int64_t, totalExtendedSpinsLeft)
    JSON_FIELD(std::int32_t, freeSpinExtensionCount)
};

// A machine that was left in the middle of a play.
class LastPlaySlotMachineParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, lastPlayID)
    JSON_FIELD(std::string, slotID, "machineID")
    JSON_FIELD(bool, isFreeSpin)
};

class GetStageInfoResponseParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, title)
    JSON_FIELD(SlotStageParam, stageParam)
    JSON_FIELD(TypedJsonDictionary<UserMissionProgressParam>, missionProgress)  // by machine
    JSON_LIST(LastPlaySlotMachineParam, plays)
};

}  // namespace Kd521
