// A stage of a quest map and its missions, each to be played on a machine.
#pragma once

#include "core/JsonConverter.h"
#include "data/mission/SlotMissionType.h"
#include "data/store/ItemRecords.h"

namespace Kd521 {

class SlotMissionRestrictionParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_ENUM(SlotMissionRestrictType::ID, type, SlotMissionRestrictType::ID::NULL_)
    JSON_FIELD(std::int64_t, param)  // of SPIN: how many spins are allowed
};

class StageMissionDetailParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_ENUM(SlotMissionType::ID, type, SlotMissionType::ID::NULL_)
    JSON_FIELD(std::int64_t, threshold)
    JSON_LIST(SlotMissionRestrictionParam, restrictions)
    JSON_FIELD(JsonConverter, param)  // by type: "symbols", "winLevel", "bossGroupID"
};

class SlotStageMissionParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(StageMissionDetailParam, mission)
    JSON_FIELD(std::string, slotID)
    JSON_FIELD(std::string, bet)  // a bet list
    JSON_FIELD(std::int64_t, defaultBet)
    JSON_FIELD(bool, isFree)  // spins at the highest bet that cost nothing
    JSON_FIELD(std::string, rewardCard)
    JSON_FIELD(std::string, memo)

    // The sentence of a mission that goes on where the player left it.
    std::string missionText() const;
};

class SlotStageParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, stageID)
    JSON_FIELD(std::string, areaID)
    JSON_FIELD(std::string, eventID)
    JSON_LIST(SlotStageMissionParam, missions)
    JSON_LIST(ItemPackageParam, rewards)
    JSON_FIELD(bool, canReplay)  // a challenge that is never over
    JSON_FIELD(std::string, memo)
    JSON_FIELD(std::string, tutoParam)

    const std::string& lobbyMapID() const { return eventID().empty() ? areaID() : eventID(); }
};

}  // namespace Kd521
