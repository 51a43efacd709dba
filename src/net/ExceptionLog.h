// Reports exceptions to the server: all that reach the log stream, and some that features have caught
// themselves.
#pragma once

#include <map>

#include "core/SceneObjectBase.h"
#include "engine/Log.h"
#include "net/ClientLogs.h"

namespace Kd521 {

class ExceptionLogGenerator {
public:
    static ExceptionLogDetailParam GetExceptionDetail(const std::string& logString,
                                                      const std::string& stackTrace);
    static ExceptionLogDetailParam GetAddressableExceptionDetail(const std::string& logString,
                                                                 const std::string& stackTrace,
                                                                 const std::string& key);
    static ExceptionLogDetailParam GetJsonConvertExceptionDetail(
        const std::map<std::string, std::string>& dic);
};

// Sends an exception only when both its text and its trace differ from those of the one before.
class ExceptionReporter {
public:
    bool CanSendLog(const std::string& logString, const std::string& stackTrace) const {
        return logString != preLogString_ && stackTrace != preStackTrace_;
    }
    void SendIfNew(const ExceptionLogDetailParam& detail, const std::string& trace = {});
    void Remember(std::string logString, std::string stackTrace);

private:
    std::string preLogString_;
    std::string preStackTrace_;
};

// Created at start-up before all managers, so that it hears everything.
class ExceptionLogHandler : public SceneObjectBase {
public:
    void HandleException(const std::string& logString, const std::string& stackTrace, LogLevel type);

protected:
    void OnCreate() override;
    void OnRemove() override;

private:
    ExceptionReporter reporter_;
    std::int64_t subscription_ = 0;
};

class ExceptionLogSender {
public:
    static void SendExceptionLogIfNeeded(const std::string& logString, const std::string& stackTrace);
    // For an asset that could not be downloaded or read.
    static void SendAddressableExceptionLogIfNeeded(const std::exception& exception, const std::string& key);
    static void SendLobbyRequestExceptionLogIfNeeded(const std::exception& exception);

    // Fields of records that could not be converted are collected, and reported together at the next change
    // of scene.
    static void AddFailedJsonKey(const std::string& key, const std::string& exception);
    static void AddFailedJsonFile(const std::string& key, const JsonDictionary& source);
    static bool CanSendLogForJson();
    static void SendJsonConvertExceptionLogIfNeeded();
};

}  // namespace Kd521
