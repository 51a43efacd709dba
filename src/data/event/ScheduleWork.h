// When the time-limited parts of the game are open, as the server said at the login. Something without a term
// is closed here, and always open for EventScheduleManager, which callers should ask as a rule.
#pragma once

#include "core/Dictionary.h"
#include "core/JsonConverter.h"
#include "core/TimeUtil.h"
#include "core/WorkBase.h"

namespace Kd521 {

class ScheduleWork : public WorkBase {
public:
    static constexpr std::int64_t REMAIN_TIME_INFINIT_CODE = -1;  // of a term without an end

    // All times are UTC ticks. An end of 0 means none.
    struct ScheduleUnit {
        bool IsValid(std::int64_t time) const { return start <= time && (end <= 0 || time < end); }

        std::int64_t start = 0;
        std::int64_t end = 0;
    };
    using ScheduleUnitList = std::vector<ScheduleUnit>;
    using ScheduleMap = Dictionary<std::string, ScheduleUnitList>;

    // Term ids, each with a list of [start, end] in Unix milliseconds. Terms that are not named stay as they
    // were.
    void CreateSchedules(const JsonConverter& schedules);
    const ScheduleMap& schedules() const { return schedules_; }
    void set_schedules(ScheduleMap schedules) { schedules_ = std::move(schedules); }

    // Of several units that are open at the time, the first one counts. Without one the times are 0.
    bool IsValid(const std::string& termID, std::int64_t time = TimeUtil::utcTicks()) const {
        return FindUnit(termID, time) != nullptr;
    }
    std::int64_t GetRemainingTime(const std::string& termID, std::int64_t time = TimeUtil::utcTicks()) const;
    std::int64_t GetEndTime(const std::string& termID) const;  // 0 also for a term without an end

    void Init() override { schedules_.clear(); }
    void Destroy() override { schedules_.clear(); }

    std::string ToString() const;  // for logs

private:
    const ScheduleUnit* FindUnit(const std::string& termID, std::int64_t time) const;

    ScheduleMap schedules_;
};

}  // namespace Kd521
