/*
 * Carries log entries from whoever logs to standard error and to the subscribers. Messages and
 * caught exceptions alike become a LogEntry and pass through Publish, which writes them out at
 * once on the calling thread. On the main thread the subscribers hear the entry right away;
 * entries of other threads wait in a list behind a mutex until TellWhatOthersLogged hands them
 * over. The list of subscribers has no lock, so subscribing, unsubscribing and telling must stay
 * on the main thread.
 */
#include "engine/Log.h"

#include <dlfcn.h>
#include <execinfo.h>

#include <algorithm>
#include <atomic>
#include <cstdio>
#include <cstdlib>
#include <memory>
#include <mutex>
#include <sstream>
#include <thread>
#include <typeinfo>
#include <vector>

#include <cxxabi.h>

namespace engine {
namespace {

// Shared, so that a listener removed while Tell walks its copy of the list stays alive until that
// walk ends; `listens` then keeps it from being called.
struct LogListener {
    std::int64_t id;
    LogSubscriber told;
    bool listens = true;
};

std::vector<std::shared_ptr<LogListener>>& LogListeners() {
    static std::vector<std::shared_ptr<LogListener>> listeners;
    return listeners;
}

// Atomic, since Write reads it on whichever thread logs.
std::atomic<bool> echo_ = true;
bool telling_ = false;

// Set during static initialization, so the thread that loads the program counts as the main one.
const std::thread::id mainThread_ = std::this_thread::get_id();
std::mutex othersMutex_;
std::vector<LogEntry> othersEntries_;  // of other threads, not yet told

// Writes the text of an entry; of an exception also where it was thrown, and the root that caught it.
void Write(const LogEntry& entry) {
    if (!echo_) return;
    // In the order of LogLevel, whose value is the index.
    static const char* const LEVELS[] = {"info", "warning", "error", "exception"};
    std::fprintf(stderr, "[%s] %s\n", LEVELS[static_cast<int>(entry.level)], entry.text.c_str());
    if (entry.level != LogLevel::Exception) return;
    std::istringstream trace(entry.trace);
    for (std::string line; std::getline(trace, line);) std::fprintf(stderr, "    %s\n", line.c_str());
}

void Tell(const LogEntry& entry) {
    // An entry logged by a subscriber comes back here through Publish, already written; telling it
    // as well could go on without end.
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

void Publish(LogEntry entry) {
    constexpr std::size_t MOST_KEPT = 1000;  // nobody collects entries where no game runs
    Write(entry);
    if (std::this_thread::get_id() == mainThread_) return Tell(entry);
    const std::lock_guard lock(othersMutex_);
    // Once the list is full, the newest entries are dropped for subscribers; they have still been
    // written.
    if (othersEntries_.size() < MOST_KEPT) othersEntries_.push_back(std::move(entry));
}

std::string Demangled(const char* name) {
    int status = 0;
    // The demangler allocates its result with malloc, hence free.
    std::unique_ptr<char, void (*)(void*)> text(abi::__cxa_demangle(name, nullptr, nullptr, &status),
                                                std::free);
    return status == 0 ? text.get() : name;
}

std::string Place(std::source_location where) {
    return fmt::format("{} ({}:{})", where.function_name(), where.file_name(), where.line());
}

}  // namespace

std::string ClassName(const std::type_info& type) {
    return Demangled(type.name());
}

// The base class is built first, so it has read `kind` before that is moved away. Only addresses
// are gathered here; looking up their names waits for trace().
Error::Error(std::string kind, const std::string& text)
    : std::runtime_error(kind + ": " + text),
      kind_(std::move(kind)),
      callCount_(backtrace(calls_, MOST_CALLS)) {}

// Functions that a source file keeps to itself have no name in the program; they are left out, like those of
// the standard library.
std::string Error::trace() const {
    std::string trace;
    // Entry 0 lies in the constructor of Error itself.
    for (int i = 1; i < callCount_; ++i) {
        Dl_info call;  // a return address may lie just behind its function, hence the -1
        if (dladdr(static_cast<char*>(calls_[i]) - 1, &call) == 0 || !call.dli_sname) continue;
        const std::string name = Demangled(call.dli_sname);
        // Cuts the parameters: "engine::Game::Run()" becomes "engine::Game::Run".
        if (!name.starts_with("std::")) trace += name.substr(0, name.find('(')) + "\n";
    }
    return trace;
}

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
        // Rethrowing is the way to get at the type. Error must be caught before its base
        // std::exception, or its trace would be lost.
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
    // Each line of the trace ends with a line break, so `where` gets a line of its own, the
    // outermost.
    entry.trace += where;
    Publish(std::move(entry));
}

void TellWhatOthersLogged() {
    std::vector<LogEntry> entries;
    {
        // The lock covers only the swap, so other threads can log while subscribers run.
        const std::lock_guard lock(othersMutex_);
        entries.swap(othersEntries_);
    }
    for (const LogEntry& entry : entries) Tell(entry);
}

std::int64_t SubscribeLog(LogSubscriber subscriber) {
    static std::int64_t last = 0;
    // Ids count up from 1 and are not used again, so a stale one removes nobody else.
    LogListeners().push_back(std::make_shared<LogListener>(++last, std::move(subscriber)));
    return last;
}

void UnsubscribeLog(std::int64_t subscription) {
    std::erase_if(LogListeners(), [&](const auto& entry) {
        if (entry->id != subscription) return false;
        entry->listens = false;  // the log may be telling its listeners right now
        return true;
    });
}

void SetLogEcho(bool echo) {
    echo_ = echo;
}

}  // namespace engine
