/*
 * Resolves the address of a lobby part for the running event, from one table of events with their
 * terms and one of addresses by part and event. A look-up picks an event by its term, then
 * searches the part rows for that event's name, and turns to the "NONE" rows when the event has
 * nothing for the part.
 */
#include "data/lobby/RododiviEventManager.h"

#include "data/event/EventScheduleManager.h"

namespace Kd521 {

constexpr const char* NO_EVENT = "NONE";

std::string RododiviEventManager::GetPath(const std::string& partName) {
    return instance() ? instance()->GetPath_Server(partName) : "";
}

std::string RododiviEventManager::GetPath_Server(const std::string& partName) const {
    for (const auto& [id, event] : dicName_) {
        if (!EventScheduleManager::IsValid(event.termID())) continue;
        // The first event with a valid term decides, even when it has no row for this part; later
        // events are not tried.
        return GetPath_Local(partName, event.eventName().empty() ? NO_EVENT : event.eventName());
    }
    return GetPath_Local(partName, NO_EVENT);
}

std::string RododiviEventManager::GetPath_Local(const std::string& partName,
                                                const std::string& eventName) const {
    const std::string path = FindPath(partName, eventName);
    // A row whose path is empty counts as missing too, so it also leads to "NONE".
    return path.empty() ? FindPath(partName, NO_EVENT) : path;
}

// Of several rows the last one counts.
std::string RododiviEventManager::FindPath(const std::string& partName, const std::string& eventName) const {
    std::string path;
    for (const auto& [id, part] : dicPart_) {
        if (part.partName() == partName && part.eventName() == eventName) path = part.path();
    }
    return path;
}

bool RododiviEventManager::IsValid(const std::string& eventName) {
    if (!instance()) return false;
    for (const auto& [id, event] : instance()->dicName_) {
        if (event.eventName() == eventName) return EventScheduleManager::IsValid(event.termID());
    }
    return false;
}

// ---- The tables

void RododiviEventManager::ClearAllDic() {
    dicPart_.clear();
    dicName_.clear();
}

void RododiviEventManager::CreateDic(std::int32_t idx, const JsonValue& json) {
    // The enum lists the tables in the order of GetURL, so a new table needs its entry at the same
    // place in both.
    switch (static_cast<JSON_URL_TYPE>(idx)) {
        case JSON_URL_TYPE::EVENT_PATH:
            return CreateParamData(dicPart_, json);
        case JSON_URL_TYPE::EVENT_NAME:
            return CreateParamData(dicName_, json);
    }
}

}  // namespace Kd521
