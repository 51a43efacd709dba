// The log stream: everything that goes wrong, and what is worth knowing, passes here.
#pragma once

#include <cstdint>
#include <exception>
#include <functional>
#include <source_location>
#include <stdexcept>
#include <string>
#include <typeinfo>

#include <fmt/format.h>

namespace engine {

std::string ClassName(const std::type_info& type);  // with its namespaces

enum class LogLevel : std::int32_t { Info, Warning, Error, Exception };

struct LogEntry {
    LogLevel level = LogLevel::Info;
    std::string text;
    std::string trace;  // where it was thrown or logged, innermost first
};

// An error whose text begins with its kind, a plain name, and a colon: "ArgumentError: no such reel: 7".
class Error : public std::runtime_error {
public:
    Error(std::string kind, const std::string& text);

    const std::string& kind() const { return kind_; }
    std::string trace() const;  // the functions in which it was thrown, a line each

private:
    static constexpr int MOST_CALLS = 24;

    std::string kind_;
    void* calls_[MOST_CALLS];
    int callCount_;
};

// Broken rules, each with its kind in front.
struct ArgumentError : Error {
    explicit ArgumentError(const std::string& text) : Error("ArgumentError", text) {}
};
struct StateError : Error {
    explicit StateError(const std::string& text) : Error("StateError", text) {}
};
struct NoReferenceError : Error {
    explicit NoReferenceError(const std::string& text) : Error("NoReferenceError", text) {}
};

void Log(LogLevel level, std::string text, std::source_location where = std::source_location::current());
void LogInfo(std::string text, std::source_location where = std::source_location::current());
void LogWarning(std::string text, std::source_location where = std::source_location::current());
void LogError(std::string text, std::source_location where = std::source_location::current());

// What an exception says, as an entry for the log.
LogEntry Describe(std::exception_ptr exception);

// Writes down an exception; `where` names the root that caught it.
void LogException(std::exception_ptr exception, std::string_view where);

// What the function throws goes to the log, so that it costs nobody else their turn.
template <class Function>
void Guarded(std::string_view where, const Function& function) {
    try {
        function();
    } catch (...) {
        LogException(std::current_exception(), where);
    }
}

// The same; what is told, "part of name", is only put together when something is thrown.
template <class Function>
void Guarded(std::string_view part, const std::string& name, const Function& function) {
    try {
        function();
    } catch (...) {
        LogException(std::current_exception(), fmt::format("{} of {}", part, name));
    }
}

// Subscribers hear every entry in the order of subscribing. What a subscriber itself logs or throws while
// it is told is written down, but told to nobody.
//
// Any thread can log. Subscribers belong to the main thread, and hear there what others have logged.
using LogSubscriber = std::function<void(const LogEntry&)>;
std::int64_t SubscribeLog(LogSubscriber subscriber);
void UnsubscribeLog(std::int64_t subscription);
void TellWhatOthersLogged();  // on the main thread, once a frame

// Entries go to the standard error stream as well unless this is switched off.
void SetLogEcho(bool echo);

}  // namespace engine
