// Not used by the game so far. Checks and notes for those who develop the game. A build that is shipped
// leaves them out.
#pragma once

#include <exception>
#include <string>

#include "core/Names.h"
#include "engine/Log.h"

namespace PjSystem {

class Dbg {
public:
    static void Assert(bool condition, const std::string& message = "an assertion failed") {
        if (WRITES && !condition) engine::LogError(message);
    }
    static void Warning(bool condition, const std::string& message = "a condition does not hold") {
        if (WRITES && !condition) engine::LogWarning(message);
    }
    static void Log(const std::string& message) {
        if (WRITES) engine::LogInfo(message);
    }
    static void LogWarning(const std::string& message) {
        if (WRITES) engine::LogWarning(message);
    }
    static void LogError(const std::string& message) {
        if (WRITES) engine::LogError(message);
    }
    static void LogException(std::exception_ptr exception) {
        if (WRITES) engine::LogException(exception, "Dbg");
    }

private:
#ifdef NDEBUG
    static constexpr bool WRITES = false;
#else
    static constexpr bool WRITES = true;
#endif
};

}  // namespace PjSystem
