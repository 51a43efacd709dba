#include "engine/Log.h"

#include <execinfo.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <memory>
#include <typeinfo>
#include <vector>

#include <cxxabi.h>

namespace engine {
namespace {

struct LogListener {
    std::int64_t id;
    LogSubscriber told;
    bool listens = true;
};

std::vector<std::shared_ptr<LogListener>>& LogListeners() {
    static std::vector<std::shared_ptr<LogListener>> listeners;
    return listeners;
}

bool echo_ = true;
bool telling_ = false;

// The call stack as addresses in their modules, which `addr2line` turns into lines.
std::string CallStack() {
    void* frames[24];
    const int count = backtrace(frames, 24);
    std::unique_ptr<char*, void (*)(void*)> names(backtrace_symbols(frames, count), std::free);
    std::string trace;
    for (int i = 2; names && i < count; ++i) trace += std::string(names.get()[i]) + "\n";
    return trace;
}

void Write(const LogEntry& entry) {
    if (!echo_) return;
    static const char* const LEVELS[] = {"info", "warning", "error", "exception"};
    std::fprintf(stderr, "[%s] %s\n", LEVELS[static_cast<int>(entry.level)], entry.text.c_str());
}

void Publish(const LogEntry& entry) {
    Write(entry);
    if (telling_) return;
    telling_ = true;
    const auto told = LogListeners();  // a subscriber may come or go while being told
    for (const auto& subscription : told) {
        try {
            if (subscription->listens) subscription->told(entry);
        } catch (const std::exception& error) {
            Write({LogLevel::Exception, std::string("in a log subscriber: ") + error.what(), {}});
        } catch (...) {
            Write({LogLevel::Exception, "in a log subscriber: unknown", {}});
        }
    }
    telling_ = false;
}

std::string Place(std::source_location where) {
    return fmt::format("{} ({}:{})", where.function_name(), where.file_name(), where.line());
}

}  // namespace

std::string ClassName(const std::type_info& type) {
    int status = 0;
    std::unique_ptr<char, void (*)(void*)> text(abi::__cxa_demangle(type.name(), nullptr, nullptr, &status),
                                                std::free);
    return status == 0 ? text.get() : type.name();
}

Error::Error(std::string kind, const std::string& text)
    : std::runtime_error(kind + ": " + text), kind_(std::move(kind)), trace_(CallStack()) {}

void Log(LogLevel level, std::string text, std::source_location where) {
    Publish({level, std::move(text), Place(where)});
}

void LogInfo(std::string text, std::source_location where) {
    Log(LogLevel::Info, std::move(text), where);
}
void LogWarning(std::string text, std::source_location where) {
    Log(LogLevel::Warning, std::move(text), where);
}
void LogError(std::string text, std::source_location where) {
    Log(LogLevel::Error, std::move(text), where);
}

LogEntry Describe(std::exception_ptr exception) {
    LogEntry entry{LogLevel::Exception, {}, {}};
    try {
        std::rethrow_exception(exception);
    } catch (const Error& error) {
        entry.text = error.what();
        entry.trace = error.trace();
    } catch (const std::exception& error) {
        entry.text = ClassName(typeid(error)) + ": " + error.what();
    } catch (...) {
        entry.text = "UnknownError: something that is no exception was thrown";
    }
    return entry;
}

void LogException(std::exception_ptr exception, std::string_view where) {
    LogEntry entry = Describe(exception);
    entry.trace += where;
    Publish(entry);
}

std::int64_t SubscribeLog(LogSubscriber subscriber) {
    static std::int64_t last = 0;
    LogListeners().push_back(std::make_shared<LogListener>(++last, std::move(subscriber)));
    return last;
}

void UnsubscribeLog(std::int64_t subscription) {
    std::erase_if(LogListeners(), [&](const auto& entry) {
        if (entry->id != subscription) return false;
        entry->listens = false;  // also when the stream is telling right now
        return true;
    });
}

void SetLogEcho(bool echo) {
    echo_ = echo;
}

}  // namespace engine
