/*
 * Stores the time spans of each term and tells whether one of them contains the present; an
 * unknown term is closed.
 */
#include "event/ScheduleWork.h"

#include "core/TimeUtil.h"

namespace Kd521 {

void ScheduleWork::CreateSchedules(const PjSystem::JsonConverter& schedules) {
    for (const auto& [termID, spans] : schedules) {
        std::vector<Span>& term = schedules_[termID] = {};
        for (const auto& span : schedules.Get<PjSystem::JsonList<PjSystem::JsonList<std::int64_t>>>(termID)) {
            if (span.size() >= 2) term.push_back({span[0], span[1]});
        }
    }
}

bool ScheduleWork::IsValid(const std::string& termID) const {
    const auto term = schedules_.find(termID);
    const std::int64_t now = PjSystem::TimeUtil::unixTime();
    return term != schedules_.end() && std::ranges::any_of(term->second, [&](const Span& span) {
               // The start is included and the end is not: a span of [1000, 2000] is open at 1000
               // and closed at 2000.
               return span.start <= now && (span.end <= 0 || now < span.end);
           });
}

}  // namespace Kd521
