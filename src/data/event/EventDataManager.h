// Timed events: their terms, offers and boosts.
#pragma once

#include "core/EnumUtil.h"
#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// Events that the game asks for by name.
class EventParamNameType : public PjSystem::EnumHolder<EventParamNameType> {
public:
    MEMBER_ENUM(ID, EVT_SPO_ID_ONCE_TIME = 201, EVT_SPO_ID_DEFAULT = 202,
                EVT_TBB_ID_BONUS_ROULETTE_FAST_RECOVERY = 1001, EVT_ID_MISSION_PROGRESS_2X,
                EVT_ID_HIGH_ROLLER, EVT_ID_MISSION_REWARD_2X)
};

class EventRootParamData : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::string, id, "name")
    JSON_FIELD(std::string, termID)  // in which it is open; always, when it is empty

    const std::string& GetKey() const { return id(); }
};

// Loads its tables; so far only the events themselves are read.
class EventDataManager : public ParamDataManagerBase<EventDataManager> {
public:
    static EventRootParamData GetRootParam(EventParamNameType::ID name) {
        return GetRow(&EventDataManager::roots_, EventParamNameType::ID_TO_NAME(name));
    }

private:
    std::vector<std::string> GetURL() const override {
        return {"Json/event/eventParam", "Json/event/spOfferEventParam", "Json/event/tbBoostEventParam"};
    }
    void ClearAllDic() override { roots_.clear(); }
    void CreateDic(std::int32_t idx, const JsonValue& json) override {
        if (idx == 0) CreateParamData(roots_, json);
    }

    Dictionary<std::string, EventRootParamData> roots_;
};

}  // namespace Kd521
