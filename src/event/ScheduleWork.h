// When time-limited parts of the game are open, as the server said at the login.
#pragma once

#include "core/Dictionary.h"
#include "core/JsonConverter.h"
#include "core/WorkBase.h"

namespace Kd521 {

class ScheduleWork : public PjSystem::WorkBase {
public:
    // Term ids, each with a list of [start, end] in Unix milliseconds; an end of 0 is open.
    void CreateSchedules(const PjSystem::JsonConverter& schedules);
    bool IsValid(const std::string& termID) const;  // now

    void Init() override { schedules_.clear(); }
    void Destroy() override { schedules_.clear(); }

private:
    struct Span {
        std::int64_t start;
        std::int64_t end;
    };
    PjSystem::Dictionary<std::string, std::vector<Span>> schedules_;
};

}  // namespace Kd521
