// What developers can change on a game server in debug mode. A key that is left out changes nothing.
#pragma once

#include "core/JsonConverter.h"

namespace Kd384 {

class DebugSaveParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int64_t, vip)  // points
    JSON_FIELD(std::int64_t, exp)
    JSON_FIELD(std::int64_t, chip)  // free ones
    JSON_FIELD(std::int64_t, purchasedChip)
    JSON_FIELD(std::int64_t, freeGem)
    JSON_FIELD(std::int64_t, purchasedGem)
    JSON_FIELD(std::string, name)
    JSON_LIST(std::int32_t, flags)  // all of the player's flags as bytes, the lowest bit first
    JSON_FIELD(bool, resetAchievement)
    JSON_FIELD(bool, resetLoginBonus)
    JSON_FIELD(bool, resetTimeStamps)  // bonuses that come back after a while
    JSON_FIELD(bool, resetBank)
    JSON_FIELD(bool, resetVote)
    JSON_FIELD(bool, resetUpdateInfoRead)

    void AddFlags(std::int32_t flags) {
        if (!ContainsKey("flags")) set_flags({});
        this->flags().Add(flags);
    }
};

}  // namespace Kd384

namespace Kd521 {

// How far the player is on a map, or in a mission of one stage when "stageNo" is -1.
class DebugStageParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int64_t, stageNo)
    JSON_FIELD(std::string, eventID)
    JSON_FIELD(std::string, stageID)
    JSON_FIELD(std::string, missionID)
    JSON_FIELD(std::int64_t, progress)
};

class DebugStageResetParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, eventID)
};

}  // namespace Kd521
