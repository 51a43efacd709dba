/*
 * Asks for the valid EXP_BOOST events anew on each call and turns them into info windows and one
 * summed ratio.
 */
#include "event/EventExpBoostManager.h"

#include "data/Work.h"

namespace Kd521 {

WorkEventList::Events EventExpBoostManager::validEvents() {
    return Work::events()->GetValidEventWorks(EventParamType::ID::EXP_BOOST);
}

// An event without a detail has no window and boosts nothing.
Ref<InfoWindowManager> EventExpBoostManager::CreateInfoWindow() {
    std::vector<std::string> infoIDs;
    for (const auto& event : validEvents()) {
        if (!event->eventData().infoID().empty()) infoIDs.push_back(event->eventData().infoID());
    }
    return InfoWindowManager::Create(infoIDs);
}

float EventExpBoostManager::boostRatio() {
    float ratio = 0;
    // Ratios add up: 20 and 30 give 50, and without an event the result is 0.
    for (const auto& event : validEvents()) ratio += static_cast<float>(event->eventData().Get("ratio"));
    return ratio;
}

}  // namespace Kd521
