/*
 * Keeps the open spans of each term and answers every question about a moment from the first span
 * that contains it. CreateSchedules converts the server's milliseconds to ticks once, so lookups
 * compare plain numbers. FindUnit is the shared search behind validity, remaining time and end.
 */
#include "data/event/ScheduleWork.h"

#include "core/JsonList.h"

namespace Kd521 {

void ScheduleWork::CreateSchedules(const JsonConverter& schedules) {
    for (const auto& [termID, units] : schedules) {
        ScheduleUnitList list;
        for (const auto& pair : schedules.Get<JsonList<JsonList<JsonValue>>>(termID)) {
            if (!pair || pair.size() < 2) {
                LogWarning(fmt::format("the term {} has a span without two ends", termID));
                // Only the malformed span is dropped; the term keeps its others.
                continue;
            }
            const std::int64_t start = ImpOperator::Cast(pair[0]);
            const std::int64_t end = ImpOperator::Cast(pair[1]);
            list.push_back(
                {TimeUtil::ToDateTime100Nano(start), end < 1 ? 0 : TimeUtil::ToDateTime100Nano(end)});
        }
        // Replaces the term's earlier spans as a whole. A term whose list comes out empty is
        // therefore closed.
        schedules_.insert_or_assign(termID, std::move(list));
    }
}

const ScheduleWork::ScheduleUnit* ScheduleWork::FindUnit(const std::string& termID, std::int64_t time) const {
    const auto term = schedules_.find(termID);
    if (term == schedules_.end()) return nullptr;
    const auto unit =
        std::ranges::find_if(term->second, [&](const auto& unit) { return unit.IsValid(time); });
    // Points into schedules_, so it must not be kept across a change of the map.
    return unit == term->second.end() ? nullptr : &*unit;
}

std::int64_t ScheduleWork::GetRemainingTime(const std::string& termID, std::int64_t time) const {
    const ScheduleUnit* const unit = FindUnit(termID, time);
    if (!unit) return 0;
    // An end of 500 at time 380 leaves 120. As the end itself is excluded, an open span leaves at
    // least 1, distinct from both 0 and the code for no end.
    return unit->end > 0 ? unit->end - time : REMAIN_TIME_INFINIT_CODE;
}

std::int64_t ScheduleWork::GetEndTime(const std::string& termID) const {
    const ScheduleUnit* const unit = FindUnit(termID, TimeUtil::utcTicks());
    return unit ? unit->end : 0;
}

std::string ScheduleWork::ToString() const {
    std::string text;
    for (const auto& [termID, units] : schedules_) {
        text += termID + ":\n";
        for (const ScheduleUnit& unit : units)
            text += fmt::format("{} - {}\n", DateTime(unit.start).ToString(), DateTime(unit.end).ToString());
    }
    return text;
}

}  // namespace Kd521
