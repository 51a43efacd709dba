/*
 * Collects the smallest, largest, total and average time for each name in one shared
 * JsonConverter. A time comes from a Begin and End pair, as a ready number, or from running an
 * action, and each way ends in the first Regist, which works it into the record.
 */
#include "app/scene/LoadMeasure.h"

#include <chrono>

#include "core/GlobalTimer.h"

namespace PjSystem {

JsonConverter& LoadMeasure::measure() {
    static JsonConverter measure;
    return measure;
}

void LoadMeasure::Begin(const std::string& name) {
    if (isEnabled_) GlobalTimer::CreateSubTimer(name);
}

void LoadMeasure::End(const std::string& name) {
    const auto timer = isEnabled_ ? GlobalTimer::GetSubTimer(name) : nullptr;
    if (!timer) return;
    Regist(name, static_cast<std::int64_t>(timer->time() * 1000));
    GlobalTimer::DestroySubTimer(name);
}

void LoadMeasure::Regist(const std::string& name, std::int64_t time) {
    if (!isEnabled_ || time < 0) return;
    auto record =
        measure().ContainsKey(name) ? measure().Get<LogLoacMeasureParam>(name) : LogLoacMeasureParam();
    // A min or max of 0 or less counts as not set yet.
    if (time < record.min() || record.min() <= 0) record.set_min(time);
    if (time > record.max() || record.max() <= 0) record.set_max(time);
    // With cnt 2 and sum 40 before, a time of 20 gives cnt 3, sum 60 and avrg 20.
    record.set_cnt(record.cnt() + 1);
    record.set_sum(record.sum() + time);
    record.set_avrg(record.sum() / record.cnt());
    measure().Add(name, record);
}

void LoadMeasure::Regist(const std::string& name, const std::function<void()>& action) {
    if (!isEnabled_) return;
    const auto start = std::chrono::steady_clock::now();  // the game's own clock stands still within a frame
    action();
    const auto time = std::chrono::steady_clock::now() - start;
    Regist(name, std::chrono::duration_cast<std::chrono::milliseconds>(time).count());
}

}  // namespace PjSystem
