// Not used by the game so far. How long each kind of loading takes, for developers.
#pragma once

#include <functional>
#include <string>

#include "net/LaunchLogs.h"

namespace PjSystem {

class LoadMeasure {
public:
    static bool isEnabled() { return isEnabled_; }
    static void set_isEnabled(bool isEnabled) { isEnabled_ = isEnabled; }

    static void Begin(const std::string& name);
    static void End(const std::string& name);
    // In milliseconds; negative ones do not count.
    static void Regist(const std::string& name, std::int64_t time);
    static void Regist(const std::string& name, const std::function<void()>& action);

    static const JsonConverter& GetResult() { return measure(); }  // a LogLoacMeasureParam for each name
    static void Clear() { measure() = {}; }

private:
    static JsonConverter& measure();

    inline static bool isEnabled_ = true;
};

}  // namespace PjSystem
