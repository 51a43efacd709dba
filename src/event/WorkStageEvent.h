// The stage events of these days: extra maps that are open for a while.
#pragma once

#include "core/Dictionary.h"
#include "core/JsonConverter.h"
#include "core/TimeUtil.h"
#include "core/WorkBase.h"

namespace Kd521 {

class StageEventParam : public PjSystem::JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, eventID)  // also the id of its map
    JSON_FIELD(std::string, itemID)   // what is collected in it
    JSON_FIELD(std::string, startEventStageID)
    JSON_FIELD(std::string, endEventStageID)
    std::int64_t startDate() const { return Date("startDate"); }  // UTC ticks
    std::int64_t endDate() const { return Date("endDate"); }

    bool IsInValidTerm() const {
        const std::int64_t now = PjSystem::TimeUtil::utcTicks();
        return startDate() <= now && now < endDate();
    }

private:
    std::int64_t Date(const PjSystem::JsonKey& key) const {
        return PjSystem::TimeUtil::ToDateTime100Nano(Get<std::int64_t>(key));
    }
};

class CurrentStageEventResponceParam : public PjSystem::JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(StageEventParam, eventList)
};

class WorkStageEvent : public PjSystem::WorkBase {
public:
    void SetCurrentStageEvent(const CurrentStageEventResponceParam& response) {
        for (const StageEventParam event : response.eventList())
            events_.insert_or_assign(event.eventID(), event);
    }
    StageEventParam GetStageEventParam(const std::string& eventID) const {
        const auto event = events_.find(eventID);
        return event == events_.end() ? StageEventParam() : event->second;
    }
    bool IsInEvent() const { return !GetValidParam().isEmpty(); }
    // The first event that is open now, an empty record when there is none.
    StageEventParam GetValidParam() const {
        for (const auto& [eventID, event] : events_) {
            if (event.IsInValidTerm()) return event;
        }
        return {};
    }

private:
    PjSystem::Dictionary<std::string, StageEventParam> events_;
};

}  // namespace Kd521
