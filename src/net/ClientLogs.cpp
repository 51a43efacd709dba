/*
 * Builds reports from the current state of the game and hands them to GameConnectionManager.
 * CreateLog and CreateErrorLog fill in the common fields through the GetLog helpers, the senders
 * add what is particular to them, and SendOrTell or SendRequest puts the record on its way. The
 * scene decides whether stage, play and slot are named, and both connection managers can be asked
 * which requests were running.
 */
#include "net/ClientLogs.h"

#include "engine/Game.h"
#include "engine/device/Reachability.h"
#include "net/AsyncNetworkManager.h"
#include "net/GameConnectionManager.h"
#include "net/GameHooks.h"
#include "net/GameResponseParam.h"
#include "net/GameURL.h"

namespace Kd521 {

using enum GameRequestCode::ID;

namespace {

// Guards the reads of slotPlay() below: in other scenes the stage, play and slot name are reported
// as empty strings.
bool IsPlaying() {
    const std::string scene = gameHooks.sceneName();
    return scene == "SlotScene" || scene == "BonusGame";
}

bool CanReport() {
    // Without a Game there are no devices to ask, so the network counts as reachable and the
    // connection manager alone decides. exists() has to be tested first, as it keeps current()
    // from being called in that case.
    const bool isReachable = !Game::exists() || Game::current().devices().reachability->isReachable();
    return GameConnectionManager::instance() && isReachable;
}

void SendOrTell(GameRequestCode::ID code, const SendClientLogRequestParam& param,
                const RequestResultCallback& callback) {
    if (CanReport())
        GameConnectionManager::SendRequest(code, param, callback);
    else
        callback(nullptr);
}

}  // namespace

// ---- What every report gathers

std::string SendLogParameters::GetLogMessage(ClientLogCode::ID id, std::string_view message) {
    std::string text(ClientLogCode::ID_TO_MESSAGE(id));
    // An empty message leaves the description as it is, without a trailing comma.
    if (!message.empty()) text += fmt::format(", {}", message);
    return text;
}

std::string SendLogParameters::GetLogSearchID() {
    // The ID from GameURL goes before all others, even when an account is there.
    if (const std::string id = GameURL::GetSearchID(); !id.empty()) return id;
    if (const auto account = gameHooks.account()) {
        const std::string id = gameHooks.searchID();
        // Once the login is complete the account's ID is final, even when it is empty. Before that
        // an empty one is passed over, and the local ID is reported instead.
        if (account->isLoginComplete || !id.empty()) return id;
    }
    return gameHooks.localSearchID();
}

std::string SendLogParameters::GetLogStageID() {
    return IsPlaying() ? gameHooks.slotPlay().stageID : std::string();
}
std::string SendLogParameters::GetLogPlayID() {
    return IsPlaying() ? gameHooks.slotPlay().playID : std::string();
}
std::string SendLogParameters::GetLogSlotName() {
    return IsPlaying() ? gameHooks.slotPlay().slotName : std::string();
}

std::string SendLogParameters::GetLogRequestCodes() {
    // The awaitable requests are listed only while GameConnectionManager is idle. Two of them give
    // their names with a comma between, and with nothing running in either manager the result is
    // empty.
    if (GameConnectionManager::IsConnecting()) return GameConnectionManager::GetCurrentConnectionStr();
    std::vector<std::string> names;
    for (const auto code : AsyncNetworkManager::GetCurrentRequestCodes())
        names.push_back(GameRequestCode::ID_TO_NAME(code));
    return fmt::format("{}", fmt::join(names, ","));
}

// Unlike CreateLog this sets the message, but neither the Facebook ID nor the running requests.
SendClientLogRequestParam SendLogParameters::CreateErrorLog(ClientLogCode::ID id,
                                                            const ClientLogEntries& logs) {
    SendClientLogRequestParam param;
    param.set_title(ClientLogCode::ID_TO_NAME(id));
    param.set_message(GetLogMessage(id, ""));
    param.set_trace("");
    param.set_searchID(GetLogSearchID());
    param.set_stageID(GetLogStageID());
    param.set_playID(GetLogPlayID());
    param.set_client(NetworkConnection::GetClientInfo());
    param.set_logs(logs);
    param.set_profiler(ProfilerParam());
    return param;
}

ClientInfo ClientLogs::GetClientInfo() {
    ClientInfo client = NetworkConnection::GetClientInfo();
    // Puts the build number behind the version: "1.2" with the version code 34 is reported as
    // "1.2.34".
    client.ver().set_str(fmt::format("{}.{}", client.ver().str(), gameHooks.versionCode()));
    return client;
}

// Leaves message and slotName unset; the senders that have them add them to the returned record.
SendClientLogRequestParam ClientLogs::CreateLog(std::string title, const ClientLogEntries& logs) {
    SendClientLogRequestParam param;
    param.set_title(std::move(title));
    param.set_client(GetClientInfo());
    param.set_trace("");
    param.set_searchID(GetLogSearchID());
    param.set_facebookID(gameHooks.facebookID());
    param.set_stageID(GetLogStageID());
    param.set_playID(GetLogPlayID());
    param.set_logs(logs);
    param.set_profiler(ProfilerParam());
    param.set_request(GetLogRequestCodes());
    return param;
}

// ---- Senders

void ClientLogs::SendClientLog(ClientLogCode::ID id, std::string_view message, ClientLogEntries logs,
                               RequestResultCallback callback) {
    SendClientLogRequestParam param = CreateLog(ClientLogCode::ID_TO_NAME(id), logs);
    param.set_message(GetLogMessage(id, message));
    SendClientLog(std::move(param), std::move(callback));
}

void ClientLogs::SendClientLog(SendClientLogRequestParam param, RequestResultCallback callback) {
    SendOrTell(SEND_CLIENT_LOG, param, callback);
}

void ClientLogs::SendLoginLog(const LoginLogParam& loginLogParam) {
    if (loginLogParam.CanSendLog()) SendClientLog(ClientLogCode::ID::LAUNCHING_GAME_LONG_TIME, loginLogParam);
}

void ClientLogs::SendClientSlotLog(ClientLogCode::ID id, ClientLogEntries logs,
                                   RequestResultCallback callback) {
    SendClientLogRequestParam param = CreateLog(ClientLogCode::ID_TO_NAME(id), logs);
    param.set_message(GetLogMessage(id, ""));
    param.set_slotName(GetLogSlotName());
    SendClientSlotLog(std::move(param), std::move(callback));
}

void ClientLogs::SendClientSlotLog(SendClientLogRequestParam param, RequestResultCallback callback) {
    SendOrTell(SEND_CLIENT_SLOT_LOG, param, callback);
}

void ClientLogs::SendClientExceptionLog(const ExceptionLogDetailParam& detail, const std::string& trace,
                                        ClientLogEntries logs, RequestResultCallback callback) {
    if (!CanReport()) return;
    const std::string& text = detail.logString();
    // The title is the text before the first colon: "KeyError: no such key" gives "KeyError".
    // Without a colon find returns npos, and substr then takes the whole text.
    SendClientLogRequestParam param = CreateLog(text.substr(0, text.find(':')), logs);
    param.set_trace(trace);
    GameConnectionManager::SendRequest(SEND_CLIENT_EXCEPTION_LOG, param, std::move(callback));
}

void ClientLogs::SendClientErrorLog(ClientLogCode::ID id, const GameConnectionBase& connection) {
    JsonConverter entry;
    entry.Add("request Code", GameRequestCode::ID_TO_NAME(connection.requestCode()));
    entry.Add("retry Count", connection.retryCount());
    SendClientErrorLog(id, ClientLogEntries{entry});
}

void ClientLogs::SendClientErrorLog(ClientLogCode::ID id, ClientLogEntries logs,
                                    RequestResultCallback callback) {
    SendClientLogRequestParam param = CreateErrorLog(id, logs);
    // CreateErrorLog has filled in the client record without the build number, so it is replaced
    // here.
    param.set_client(GetClientInfo());
    GameConnectionManager::SendRequest(SEND_1000_ERROR_LOG, param, std::move(callback));
}

void ClientLogs::LogOutput(LogParam param, RequestResultCallback callback) {
    GameConnectionManager::SendRequest(LOG_OUTPUT, param, std::move(callback));
}

void ClientLogs::LogHelpWindow(const std::string& scene) {
    JsonConverter option;
    option.Add("scene", scene);
    LogParam param;
    // The code in the record is the number of the LOG_OUTPUT request itself; the scene travels in
    // the option.
    param.set_code(static_cast<std::int32_t>(LOG_OUTPUT));
    param.set_option(option);
    LogOutput(param);
}

}  // namespace Kd521
