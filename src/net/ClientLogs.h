// The client's reports about itself. All but LogOutput say who reports, what is being played, and how much
// memory the game takes. Without a network only LogOutput and SendClientErrorLog are tried.
#pragma once

#include "net/ClientLogCode.h"
#include "net/ExceptionLogDetailParam.h"
#include "net/LaunchLogs.h"
#include "net/ProfilerParam.h"
#include "net/RequestCallback.h"
#include "net/RequestRecords.h"

namespace Kd521 {

class GameConnectionBase;

using ClientLogEntries = JsonList<JsonConverter>;

class SendClientLogRequestParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(ClientInfo, client)
    JSON_FIELD(std::string, title)
    JSON_FIELD(std::string, message)
    JSON_FIELD(std::string, trace)
    JSON_FIELD(std::string, searchID, "userID")
    JSON_FIELD(std::string, facebookID)
    JSON_FIELD(std::string, stageID)
    JSON_FIELD(std::string, playID)
    JSON_FIELD(std::string, slotName)
    JSON_FIELD(ClientLogEntries, logs)
    JSON_FIELD(ProfilerParam, profiler)
    JSON_FIELD(std::string, request)  // the requests that were on their way
};

// The record of LOG_OUTPUT.
class LogParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::int32_t, code)
    JSON_FIELD(JsonConverter, option)
};

// What every report gathers.
class SendLogParameters {
public:
    static std::string GetLogMessage(ClientLogCode::ID id, std::string_view message);
    static std::string GetLogSearchID();
    static std::string GetLogStageID();
    static std::string GetLogPlayID();
    static std::string GetLogSlotName();
    static std::string GetLogRequestCodes();

    // The report of an error that the server answered with.
    static SendClientLogRequestParam CreateErrorLog(ClientLogCode::ID id, const ClientLogEntries& logs);
};

class ClientLogs : public SendLogParameters {
public:
    // The callback gets the answer, or none at once when there is no network.
    static void SendClientLog(ClientLogCode::ID id, JsonConverter log, RequestResultCallback callback = {}) {
        SendClientLog(id, ClientLogEntries{std::move(log)}, std::move(callback));
    }
    static void SendClientLog(ClientLogCode::ID id, ClientLogEntries logs,
                              RequestResultCallback callback = {}) {
        SendClientLog(id, "", std::move(logs), std::move(callback));
    }
    static void SendClientLog(ClientLogCode::ID id, std::string_view message, ClientLogEntries logs,
                              RequestResultCallback callback = {});
    static void SendClientLog(SendClientLogRequestParam param, RequestResultCallback callback = {});

    // Sends nothing unless the timeline is worth a report.
    static void SendLoginLog(const LoginLogParam& loginLogParam);

    static void SendClientSlotLog(ClientLogCode::ID id, ClientLogEntries logs = {},
                                  RequestResultCallback callback = {});
    static void SendClientSlotLog(SendClientLogRequestParam param, RequestResultCallback callback = {});

    // Without a network these reports are dropped, and the callback is not called.
    static void SendClientExceptionLog(const ExceptionLogDetailParam& detail,
                                       RequestResultCallback callback = {}) {
        SendClientExceptionLog(detail, ClientLogEntries{detail}, std::move(callback));
    }
    static void SendClientExceptionLog(const ExceptionLogDetailParam& detail, ClientLogEntries logs,
                                       RequestResultCallback callback = {}) {
        SendClientExceptionLog(detail, "", std::move(logs), std::move(callback));
    }
    static void SendClientExceptionLog(const ExceptionLogDetailParam& detail, const std::string& trace,
                                       RequestResultCallback callback = {}) {
        SendClientExceptionLog(detail, trace, ClientLogEntries{detail}, std::move(callback));
    }
    static void SendClientExceptionLog(const ExceptionLogDetailParam& detail, const std::string& trace,
                                       ClientLogEntries logs, RequestResultCallback callback);

    // About a call that the server answered with an error.
    static void SendClientErrorLog(ClientLogCode::ID id, const GameConnectionBase& connection);
    static void SendClientErrorLog(ClientLogCode::ID id, ClientLogEntries logs,
                                   RequestResultCallback callback = {});

    static void LogOutput(LogParam param, RequestResultCallback callback = {});
    static void LogHelpWindow(const std::string& scene);

    // The client record of every request, but with the number of the build in the version.
    static ClientInfo GetClientInfo();

private:
    static SendClientLogRequestParam CreateLog(std::string title, const ClientLogEntries& logs);
};

}  // namespace Kd521
