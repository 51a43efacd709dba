// Timed events: their terms, offers and boosts.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// Loads its tables; nothing reads them yet.
class EventDataManager : public ParamDataManagerBase<EventDataManager> {
    std::vector<std::string> GetURL() const override {
        return {"Json/event/eventParam", "Json/event/spOfferEventParam", "Json/event/tbBoostEventParam"};
    }
};

}  // namespace Kd521
