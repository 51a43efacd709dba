// The picture and the sentence of each kind of mission.
#pragma once

#include "data/ParamDataManagerBase.h"
#include "data/mission/SlotStageParam.h"

namespace Kd521 {

class MissionIconParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int32_t, id)
    JSON_ENUM(SlotMissionType::ID, mission, SlotMissionType::ID::NULL_)
    JSON_ENUM(SlotMissionRestrictType::ID, restrict, SlotMissionRestrictType::ID::NULL_, "restrict")
    // Read when a row has no "restrict".
    JSON_ENUM(SlotMissionRestrictType::ID, limit, SlotMissionRestrictType::ID::NULL_)
    JSON_FIELD(std::string, missionParam)  // how large a win must be; anything for a boss
    JSON_FIELD(bool, isFree)               // for missions whose spins cost nothing
    JSON_FIELD(std::string, sprite)
    JSON_FIELD(std::string, messageID)   // of the sentence
    JSON_FIELD(std::string, tutorialID)  // of what explains it

    // --- where symbols are collected ---
    JSON_FIELD(std::string, slot)
    JSON_FIELD(std::string, symbolDefine)
    std::string symbolName() const;  // in the player's language

    SlotMissionRestrictType::ID restrictType() const {
        return restrict() != SlotMissionRestrictType::ID::NULL_ ? restrict() : limit();
    }
    // Only the mission's first restriction counts.
    bool IsEqualMissionRestriction(const StageMissionDetailParam& mission) const;
    bool IsEqualMissionParam(SlotMissionType::ID type, const JsonConverter& param) const;
};

// Look-ups without a result give an empty row.
class MissionIconDataManager : public ParamDataManagerBase<MissionIconDataManager> {
public:
    static MissionIconParam GetMissionIconParam(const SlotStageMissionParam& mission);
    static MissionIconParam GetSymbolCollectIcon(const std::string& slotID, const std::string& symbol);
    static MissionIconParam GetBonusStageIcon() {
        return instance() ? instance()->freeMaxIconParam_ : MissionIconParam();
    }

private:
    std::vector<std::string> GetURL() const override { return {"Json/icon/missionIconData"}; }
    void ClearAllDic() override;
    void CreateDic(std::int32_t idx, const JsonValue& json) override;

    Dictionary<std::int32_t, MissionIconParam> dic_;
    // By machine and symbol.
    Dictionary<std::string, Dictionary<std::string, MissionIconParam>> symbolCollectDic_;
    MissionIconParam freeMaxIconParam_;
};

}  // namespace Kd521
