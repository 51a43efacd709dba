// The stage events of these days: extra maps that are open for a while.
#pragma once

#include "core/Dictionary.h"
#include "core/JsonConverter.h"
#include "core/TimeUtil.h"
#include "core/WorkBase.h"
#include "net/ApiRequestBase.h"

namespace Kd521 {

class StageEventParam : public PjSystem::JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, eventID)  // also the id of its map
    JSON_FIELD(std::string, itemID)   // what is collected in it
    JSON_FIELD(std::string, startEventStageID)
    JSON_FIELD(std::string, endEventStageID)
    JSON_FIELD(std::string, itemTextID)        // the item's name, a message
    JSON_FIELD(std::string, eventTitleTextID)  // shown as it is
    std::int64_t startDate() const { return Date("startDate"); }  // UTC ticks
    std::int64_t endDate() const { return Date("endDate"); }
    std::int64_t displayEndDate() const { return Date("displayEndDate"); }  // until then it is shown as ended
    std::int64_t endDateOneMinuteBefore() const { return endDate() - 60 * PjSystem::TimeUtil::NSEC_SECOND; }
    std::int64_t distributeDate() const { return Date("distributeDate"); }  // of the rewards

    bool IsInValidTerm() const { return IsInTerm(startDate(), endDate()); }
    bool IsInDisplayTerm() const { return IsInValidTerm() || IsInTerm(endDate(), displayEndDate()); }

private:
    static bool IsInTerm(std::int64_t start, std::int64_t end) {
        const std::int64_t now = PjSystem::TimeUtil::utcTicks();
        return start <= now && now < end;
    }
    std::int64_t Date(const PjSystem::JsonKey& key) const {
        return PjSystem::TimeUtil::ToDateTime100Nano(Get<std::int64_t>(key));
    }
};

class CurrentStageEventResponceParam : public PjSystem::JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(StageEventParam, eventList)
};

using ApiGetCurrentStageEventRequest =
    ApiRequest<GameRequestCode::ID::GET_CURRENT_STAGE_EVENT, CurrentStageEventResponceParam>;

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
    StageEventParam GetValidParam() const { return Find(&StageEventParam::IsInValidTerm); }
    // The same for one that is shown.
    StageEventParam GetValidDisplayParam() const { return Find(&StageEventParam::IsInDisplayTerm); }

private:
    StageEventParam Find(bool (StageEventParam::*holds)() const) const {
        for (const auto& [eventID, event] : events_) {
            if ((event.*holds)()) return event;
        }
        return {};
    }

    PjSystem::Dictionary<std::string, StageEventParam> events_;
};

}  // namespace Kd521
