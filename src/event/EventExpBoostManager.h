// Events that bring more experience, as the lobby tells of them.
#pragma once

#include "data/event/WorkEventList.h"
#include "ui/dialog/info/InfoWindowManager.h"

namespace Kd521 {

class EventExpBoostManager {
public:
    static WorkEventList::Events validEvents();
    // The windows that tell of the events that run now.
    static Ref<InfoWindowManager> CreateInfoWindow();
    static float boostRatio();
    static void UseExpBoostItem(const Callback<>& callback) {}  // there are no such items
};

}  // namespace Kd521
