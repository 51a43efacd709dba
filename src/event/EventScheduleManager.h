// Whether something that is bound to a term is open now.
#pragma once

#include "data/Work.h"
#include "event/ScheduleWork.h"

namespace Kd521 {

class EventScheduleManager {
public:
    // What names no term is always open.
    static bool IsValid(const std::string& termID) {
        return termID.empty() || (Work::schedule() && Work::schedule()->IsValid(termID));
    }
};

}  // namespace Kd521
