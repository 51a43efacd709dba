// What the roulette reports about itself when something is wrong with it.
#pragma once

#include "core/JsonConverter.h"

namespace Kd521 {

// The button said that a spin is free, and the server did not.
class CanNotPlayBonusRouletteLogParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, serverEnableTime)
    JSON_FIELD(std::string, clientCurTime)
    JSON_FIELD(std::string, necessaryTime)
    JSON_FIELD(std::string, elapsedTime)
};

// The rings have not stopped for a long time.
class SpinningBonusRouletteLongTimeLogParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int32_t, version)
    JSON_FIELD(bool, isRespin)
    JSON_FIELD(std::string, outerSpinFlow)
    JSON_FIELD(std::string, innerSpinFlow)
    JSON_FIELD(bool, isChangedStopButtonEnable, "isChangedEnableState")
    JSON_FIELD(bool, hasClickedStop)
    JSON_FIELD(std::string, elapseTimeAfterClickStop)
    JSON_FIELD(bool, isRouletteStopped)
    JSON_FIELD(bool, hasClickedCollect)
    // At a machine only.
    JSON_FIELD(std::string, slotState)
    JSON_FIELD(std::string, reel)
    JSON_FIELD(std::string, missionType)
    JSON_FIELD(JsonConverter, result)  // the answer without "user"
};

}  // namespace Kd521
