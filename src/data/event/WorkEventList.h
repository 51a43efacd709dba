// The timed events, each with the answer whether it is open now:
//
//     for (const auto& offer : Work::events()->GetValidEventWorks(EventParamType::ID::SP_OFFER)) Show(offer);
#pragma once

#include "core/Dictionary.h"
#include "core/WorkBase.h"
#include "data/event/EventDataManager.h"

namespace Kd521 {

class WorkEventBase : public WorkBase {
public:
    // An unknown id gives an empty event, which counts as open.
    static Ref<WorkEventBase> Create(const std::string& rootID);

    const std::string& termID() const { return termID_; }
    const std::string& eventRootID() const { return eventRootID_; }
    const EventBaseParamData& eventData() const { return eventData_; }
    EventRootParamData eventRootData() const { return EventDataManager::GetRootParam(eventRootID_); }
    bool IsNull() const { return eventRootID_.empty(); }
    bool isValid() const;
    // In ticks; -1 without an end, 0 for what is closed or has no term.
    std::int64_t timeRemain() const;

protected:
    // The detail as the class that the type of event has; none when there is no such detail.
    template <class T>
    T DetailAs() const {
        return eventData_.IsNull() ? T(nullptr) : T(eventData_);
    }

private:
    std::string termID_;
    std::string eventRootID_;
    EventBaseParamData eventData_;
};

class WorkEventExpBoost : public WorkEventBase {
public:
    const std::string& rootID() const { return eventRootID(); }
    EventExpBoostParamData eventParam() const { return DetailAs<EventExpBoostParamData>(); }
};
class WorkEventSpOffer : public WorkEventBase {
public:
    const std::string& rootID() const { return eventRootID(); }
    EventSpOfferParamData eventParam() const { return DetailAs<EventSpOfferParamData>(); }
};
class WorkEventTbBoost : public WorkEventBase {};

class WorkEventList : public WorkBase {
public:
    using Events = std::vector<Ref<WorkEventBase>>;

    void Init() override { events_.clear(); }
    bool InitByData() override;  // once the tables are there

    Ref<WorkEventBase> GetEventWork(const std::string& rootID) const;  // an empty one when there is none
    Events GetEventWorks(EventParamType::ID type, bool isValidOnly = false) const;
    // Those that are open: first the ones of no group, then of each group the one of the highest priority.
    Events GetValidEventWorks(EventParamType::ID type) const;
    bool IsValidWork(const std::string& rootID, EventParamType::ID type) const;
    Events events() const;

private:
    Dictionary<std::string, Ref<WorkEventBase>> events_;
};

}  // namespace Kd521
