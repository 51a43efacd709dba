/*
 * Reads the terms of sales into one list for gems and one for chips. Questions and marks share
 * GetValidSchedule, so a mark falls on the very term that was found for the same time.
 */
#include "data/info/InfoWindowScheduleManager.h"

#include "core/TimeUtil.h"

namespace Kd521 {

InfoWindowScheduleManager::InfoWindowScheduleManager(const JsonConverter& schedules) {
    // Both go into the gem list, the anniversary first. While the two overlap it is found first,
    // and once seen it makes way for the other.
    AddSaleList(schedules, AnniversarySaleTermID, gemSale);
    AddSaleList(schedules, Gem2xSaleTermID, gemSale);
    AddSaleList(schedules, Chip2xSaleTermID, chipSale);
}

void InfoWindowScheduleManager::AddSaleList(const JsonConverter& schedules, const char* termID,
                                            TermList& list) {
    for (const auto& span : schedules.Get<JsonList<JsonList<std::int64_t>>>(termID)) {
        if (span.size() < 2) continue;
        list.push_back({TimeUtil::ToDateTime100Nano(span[0]), TimeUtil::ToDateTime100Nano(span[1])});
    }
}

InfoWindowScheduleManageTermParam* InfoWindowScheduleManager::GetValidSchedule(std::int64_t now,
                                                                               TermList& list) {
    const auto term =
        std::ranges::find_if(list, [now](const auto& one) { return one.Contains(now) && !one.isViewd; });
    // Points into the list, so it holds only until the list changes.
    return term == list.end() ? nullptr : &*term;
}

void InfoWindowScheduleManager::View(std::int64_t now, TermList& list) {
    if (auto* const term = GetValidSchedule(now, list)) term->isViewd = true;
}

}  // namespace Kd521
