// How far a player has come in a stage, and what the server says of it.
#pragma once

#include "data/mission/SlotStageParam.h"
#include "net/ApiRequestBase.h"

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

    // The mission of that machine, an empty record when there is none; its position is 0 then.
    SlotStageMissionParam GetMissionParam(const std::string& slotID) const;
    std::int32_t GetMissionIndex(const std::string& slotID) const;

private:
    std::optional<std::size_t> Find(const std::string& slotID) const;
};

class ApiGetStageInfoRequest
    : public ApiRequest<GameRequestCode::ID::GET_STAGE_INFO, GetStageInfoResponseParam> {
public:
    explicit ApiGetStageInfoRequest(const std::string& stageID, Completion onComplete = {})
        : ApiRequest(std::move(onComplete)) {
        RequestParam.Add("id", stageID);
    }
};

}  // namespace Kd521
