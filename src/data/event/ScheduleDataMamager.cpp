/*
 * Reads three tables of terms and tests repeating times against the clock. CreateDic sends each
 * table to its own dictionary; unions need their rows gathered first, the other two are stored row
 * by row. A repeating time hands its span and cycle to EventScheduleManager.
 */
#include "data/event/ScheduleDataMamager.h"

#include "core/TimeUtil.h"
#include "data/event/EventScheduleManager.h"

namespace Kd521 {

// ---- Times that come again

std::int64_t ScheduledTimeParamData::ToTicks(const JsonKey& minutes) const {
    // Held in 64 bits before the multiplication, so that the product in ticks is 64-bit too.
    const std::int64_t count = Get(minutes);
    return count * TimeUtil::NSEC_MINUITE;
}

DateTime ScheduledTimeParamData::startDT() const {
    return TimeUtil::ToDateTime(startDate(), startTime());
}
DateTime ScheduledTimeParamData::endDT() const {
    return TimeUtil::ToDateTime(endDate(), endTime());
}

bool ScheduledTimeParamData::IsValidNow() const {
    return IsValidNow(DateTime(TimeUtil::utcTicks()));
}
bool ScheduledTimeParamData::IsValidNow(DateTime now) const {
    // A validTime of 60 minutes with an intervalTime of 1380 makes a cycle of 1440, thus one open
    // hour a day from the start on.
    return EventScheduleManager::STP_CheckValid(now.ticks(), startDT().ticks(), endDT().ticks(), validTime(),
                                                intervalTime());
}

// ---- The tables

void ScheduleDataMamager::ClearAllDic() {
    termUnions_.clear();
    scheduledTimes_.clear();
    userTerms_.clear();
}

void ScheduleDataMamager::CreateDic(std::int32_t idx, const JsonValue& json) {
    // The index follows the order of GetURL(), so JSON_URL_TYPE must keep the same order.
    switch (static_cast<JSON_URL_TYPE>(idx)) {
        case JSON_URL_TYPE::TERM_UNION_PARAM:
            return CreateTermUnions(json);
        case JSON_URL_TYPE::SCHEDULE_TIME_PARAM:
            return CreateParamData(scheduledTimes_, json);
        case JSON_URL_TYPE::USER_TERM_PARAM:
            return CreateParamData(userTerms_, json);
    }
}

void ScheduleDataMamager::CreateTermUnions(const JsonValue& json) {
    const auto rows = CastJsonList<TermUnionParamData>(json);
    termUnions_.clear();
    std::string unionID;
    for (TermUnionParamData row : rows) {
        const auto data = row.As<TermUnionParamData::UnionData>();
        // Rows with the ids A, none, B give A two terms and B one.
        const bool isNew = !row.id().empty() || unionID.empty();
        if (isNew) unionID = row.id();
        // Of two unions with one id the first one counts.
        const auto [entry, isAdded] = termUnions_.try_emplace(unionID, row);
        if (isAdded || !isNew) entry->second.SetTypeAndID(data.dataType(), data.scheduleID());
    }
}

}  // namespace Kd521
