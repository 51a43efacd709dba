/*
 * Builds one object for each timed event in the tables and answers which of them are open.
 * InitByData creates them through WorkEventBase::Create once the tables are complete, and later
 * questions filter that collection. Whether an event is open is not stored: the schedule is asked
 * again by term id, so the same question can get another answer as time passes.
 */
#include "data/event/WorkEventList.h"

#include "data/event/EventScheduleManager.h"

namespace Kd521 {

// ---- One event

namespace {

Ref<WorkEventBase> NewEvent(EventParamType::ID type) {
    using enum EventParamType::ID;
    if (type == EXP_BOOST) return NewObject<WorkEventExpBoost>();
    if (type == SP_OFFER) return NewObject<WorkEventSpOffer>();
    if (type == TIMEBONUS_BOOST) return NewObject<WorkEventTbBoost>();
    return nullptr;
}

}  // namespace

Ref<WorkEventBase> WorkEventBase::Create(const std::string& rootID) {
    const EventRootParamData root = EventDataManager::GetRootParam(rootID);
    // An unknown root and a type without a class of its own both end as a plain event with empty
    // ids, so callers get an object and not null.
    const Ref<WorkEventBase> event = root.IsNull() ? nullptr : NewEvent(root.type());
    if (!event) return NewObject<WorkEventBase>();
    event->termID_ = root.termID();
    event->eventRootID_ = rootID;
    event->eventData_ = EventDataManager::GetEventParam(rootID);
    return event;
}

bool WorkEventBase::isValid() const {
    return EventScheduleManager::IsValid(termID_);
}
std::int64_t WorkEventBase::timeRemain() const {
    return isValid() ? EventScheduleManager::GetRemainingTime(termID_) : 0;
}

// ---- All

bool WorkEventList::InitByData() {
    if (!EventDataManager::IsComplete()) return false;
    for (const std::string& id : EventDataManager::GetEventRootIDs()) {
        // Events that exist are kept, so a second run adds only new ids and leaves the objects
        // that others hold in use.
        if (!events_.contains(id)) events_.insert_or_assign(id, WorkEventBase::Create(id));
    }
    return true;
}

Ref<WorkEventBase> WorkEventList::GetEventWork(const std::string& rootID) const {
    const auto event = events_.find(rootID);
    return event == events_.end() ? NewObject<WorkEventBase>() : event->second;
}

WorkEventList::Events WorkEventList::GetEventWorks(EventParamType::ID type, bool isValidOnly) const {
    Events found;
    for (const auto& [id, event] : events_) {
        if (event->eventRootData().type() == type && (!isValidOnly || event->isValid()))
            found.push_back(event);
    }
    return found;
}

WorkEventList::Events WorkEventList::GetValidEventWorks(EventParamType::ID type) const {
    Events found;
    Dictionary<std::string, Ref<WorkEventBase>> ofGroups;
    for (const Ref<WorkEventBase>& event : GetEventWorks(type, true)) {
        const std::string& group = event->eventRootData().groupID();
        if (group.empty()) {
            found.push_back(event);
            continue;
        }
        const auto [entry, isFirst] = ofGroups.try_emplace(group, event);
        // Only a strictly higher priority replaces the entry. With 1, 3 and 3 in one group, the
        // first 3 takes the place of 1 and the second changes nothing, so a tie goes to the event
        // met first.
        if (!isFirst && event->eventRootData().priority() > entry->second->eventRootData().priority())
            entry->second = event;
    }
    for (const auto& [group, event] : ofGroups) found.push_back(event);
    return found;
}

bool WorkEventList::IsValidWork(const std::string& rootID, EventParamType::ID type) const {
    // An open event that loses to another of its group does not count here, though its own
    // isValid() is true.
    return std::ranges::any_of(GetValidEventWorks(type),
                               [&](const auto& event) { return event->eventRootID() == rootID; });
}

WorkEventList::Events WorkEventList::events() const {
    Events all;
    for (const auto& [id, event] : events_) all.push_back(event);
    return all;
}

}  // namespace Kd521
