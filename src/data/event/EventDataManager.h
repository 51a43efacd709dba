// Timed events: boosts and special offers that a term of the server switches on.
#pragma once

#include "core/EnumUtil.h"
#include "data/ParamDataManagerBase.h"

namespace Kd521 {

class EventParamType : public EnumHolder<EventParamType> {
public:
    MEMBER_ENUM(ID, NULL_, EXP_BOOST, SP_OFFER, TIMEBONUS_BOOST, TEST = 1000)
};

class EventParamSubType : public EnumHolder<EventParamSubType> {
public:
    MEMBER_ENUM(ID, NULL_, SPO_DEFAULT = 201, SPO_ONCE_TIME, TEST_TBB = 1001)
};

// Events that the game asks for by name.
class EventParamNameType : public EnumHolder<EventParamNameType> {
public:
    MEMBER_ENUM(ID, EVT_SPO_ID_ONCE_TIME = 201, EVT_SPO_ID_DEFAULT = 202,
                EVT_TBB_ID_BONUS_ROULETTE_FAST_RECOVERY = 1001, EVT_ID_MISSION_PROGRESS_2X,
                EVT_ID_HIGH_ROLLER, EVT_ID_MISSION_REWARD_2X)
};

class EventRootParamData : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::string, id, "name")
    JSON_ENUM(EventParamType::ID, type, EventParamType::ID::NULL_)
    JSON_FIELD(std::string, groupID, "group")  // of a group only one is open, the one of the highest priority
    JSON_LOOSE(std::int32_t, priority)
    JSON_FIELD(std::string, termID)  // in which it is open; empty for always
    JSON_FIELD(std::string, detailID)

    const std::string& GetKey() const { return id(); }
    bool IsNull() const { return id().empty(); }
};

// The details of an event. Each type of event has a class of its own for them.
class EventBaseParamData : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::string, detailID)
    JSON_FIELD(std::string, infoID)  // of the window that tells of it in the lobby
    JSON_ENUM(EventParamSubType::ID, subType, EventParamSubType::ID::NULL_, "type")

    const std::string& GetKey() const { return detailID(); }
    bool IsNull() const { return detailID().empty(); }
};
class EventExpBoostParamData : public EventBaseParamData {
public:
    using EventBaseParamData::EventBaseParamData;

    JSON_LOOSE(float, ratio)
    JSON_FIELD(std::string, trigger, "triggerItemID")
};
class EventSpOfferParamData : public EventBaseParamData {
public:
    using EventBaseParamData::EventBaseParamData;
};
class EventTbBoostParamData : public EventBaseParamData {
public:
    using EventBaseParamData::EventBaseParamData;

    JSON_LOOSE(float, ratio)
    JSON_LOOSE(std::int64_t, interval)
};

// Look-ups without a result give an empty record.
class EventDataManager : public ParamDataManagerBase<EventDataManager> {
public:
    static EventRootParamData GetRootParam(const std::string& rootID) {
        return GetRow(&EventDataManager::roots_, rootID);
    }
    static EventRootParamData GetRootParam(EventParamNameType::ID name) {
        return GetRootParam(EventParamNameType::ID_TO_NAME(name));
    }
    static std::vector<EventRootParamData> GetRootParams() { return GetRows(&EventDataManager::roots_); }
    static std::vector<std::string> GetEventRootIDs();
    static EventRootParamData GetRootParamFromDetail(const std::string& detailID);
    // The event's row in the table of its type.
    static EventBaseParamData GetEventParam(const std::string& rootID);
    // No table has boosts of experience, so far.
    static EventExpBoostParamData GetExpBoostParamFromTrigger(const std::string& itemID) { return {}; }

private:
    std::vector<std::string> GetURL() const override {
        return {"Json/event/eventParam", "Json/event/spOfferEventParam", "Json/event/tbBoostEventParam"};
    }
    void ClearAllDic() override;
    void CreateDic(std::int32_t idx, const JsonValue& json) override;

    Dictionary<std::string, EventRootParamData> roots_;
    Dictionary<std::string, EventSpOfferParamData> offers_;
    Dictionary<std::string, EventTbBoostParamData> timeBonusBoosts_;
};

}  // namespace Kd521
