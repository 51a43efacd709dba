/*
 * Turns exceptions and unreadable JSON records into reports. Exceptions arrive from the log stream
 * through ExceptionLogHandler or directly through ExceptionLogSender; the generator adds the state
 * of the game, and an ExceptionReporter decides whether to send. JSON failures are only gathered,
 * through the hook set in OnCreate, until SendJsonConvertExceptionLogIfNeeded sends them together.
 * The handler and the sender each have a reporter and so remember separately, but they share the
 * limit on reports waiting in line.
 */
#include "net/ExceptionLog.h"

#include <unicode/uloc.h>

#include "net/GameConnectionManager.h"
#include "net/GameHooks.h"
#include "net/GameResponseParam.h"

namespace Kd521 {
namespace {

constexpr std::string_view CANCELLATION = "Cancelled";

// One reporter for all static calls of ExceptionLogSender, created on first use, so that what it
// remembers lasts from one call to the next.
ExceptionReporter& SenderReporter() {
    static ExceptionReporter reporter;
    return reporter;
}

// Holds two kinds of entries in one map: under "chip" the kind of failure, and under "chipSource"
// the record it happened in.
std::map<std::string, std::string>& FailedJsonKeys() {
    static std::map<std::string, std::string> keys;
    return keys;
}

std::string KindOf(const std::string& exception) {
    return exception.substr(0, exception.find(':'));
}

// ---- Records in reports

// With the values of these keys somebody else could play as the player.
constexpr std::string_view SECRET_KEYS[] = {"token",          "bToken",     "businessToken",
                                            "guestUserToken", "encryptKey", "appleUserID",
                                            "connectID",      "terminalID", "responseKey"};

// Builds a masked copy and leaves the source as it is. It descends through dictionaries and lists,
// so {"user": {"token": "x", "name": "A"}} becomes {"user": {"token": "***", "name": "A"}}. The
// value of a listed key is replaced whole, whatever its type.
JsonValue WithoutSecrets(const JsonValue& value) {
    if (value.kind() == JsonValue::Kind::Dictionary) {
        JsonDictionary masked;
        for (const auto& entry : value.entries()->list) {
            const bool isSecret = std::ranges::find(SECRET_KEYS, entry.key->text) != std::end(SECRET_KEYS);
            masked.Add(entry.key->text, isSecret ? JsonValue("***") : WithoutSecrets(entry.value));
        }
        return masked;
    }
    if (value.kind() == JsonValue::Kind::List) {
        JsonList<JsonValue> masked;
        for (const JsonValue& element : value.items()->values) masked.Add(WithoutSecrets(element));
        return masked;
    }
    return value;
}

std::string Shortened(std::string text) {
    constexpr std::size_t LONGEST = 4000;
    if (text.size() <= LONGEST) return text;
    // text[end] is the first byte to be cut off, and it exists because the text is longer than
    // LONGEST. If a three-byte character starts at 3999, byte 4000 continues it, so end steps back
    // to 3999 and the whole character goes. The limit counts bytes, and the three dots come on top
    // of it.
    std::size_t end = LONGEST;
    while ((static_cast<unsigned char>(text[end]) & 0xC0) == 0x80) --end;  // not in the middle of a character
    text.resize(end);
    return text + "...";
}

}  // namespace

// ---- Details

ExceptionLogDetailParam ExceptionLogGenerator::GetExceptionDetail(const std::string& logString,
                                                                  const std::string& stackTrace) {
    ExceptionLogDetailParam detail;
    detail.set_logString(logString);
    detail.set_stackTrace(stackTrace);
    detail.set_scene(gameHooks.sceneName());
    // Without an account the report ends with text, trace and scene, and the state of the game is
    // not asked for.
    if (!gameHooks.account()) return detail;
    // A slot machine goes first; the bonus game is described only when there is none.
    if (const auto machine = gameHooks.slotMachine()) {
        detail.set_reel(machine->reel);
        detail.set_machineState(machine->machineState);
    } else if (detail.scene() == "BonusGame") {
        JsonConverter game = gameHooks.bonusGame();
        game.Add("autoSelect", gameHooks.isAutoSkipBigWin());
        detail.set_bonusGameScene(game);
    }
    return detail;
}

ExceptionLogDetailParam ExceptionLogGenerator::GetAddressableExceptionDetail(const std::string& logString,
                                                                             const std::string& stackTrace,
                                                                             const std::string& key) {
    ExceptionLogDetailParam detail = GetExceptionDetail(logString, stackTrace);
    detail.Add("key", key);
    return detail;
}

ExceptionLogDetailParam ExceptionLogGenerator::GetJsonConvertExceptionDetail(
    const std::map<std::string, std::string>& dic) {
    // The text and trace are fixed, so these reports share the title "Json Convert Failed", which
    // is cut at the colon. What differs is in the added keys.
    ExceptionLogDetailParam detail = GetExceptionDetail("Json Convert Failed: wrap up", "key and exception");
    for (const auto& [key, text] : dic) detail.Add(key, text);
    detail.Add("culture", uloc_getDefault());
    return detail;
}

// ---- Reporting

namespace {

// Two exceptions that take turns frame by frame count as new each time. Without this limit their reports
// would fill the line, and what the player does would wait behind them.
bool TakePlaceInLine() {
    constexpr std::int32_t MOST = 3;
    static std::int32_t taken = 0;
    // The count starts afresh once no exception report is waiting. While reports do wait, three
    // get through and the fourth is refused. The count is static and thus common to all reporters.
    if (!GameConnectionManager::HasRequest(GameRequestCode::ID::SEND_CLIENT_EXCEPTION_LOG)) taken = 0;
    if (taken == MOST) return false;
    ++taken;
    return true;
}

}  // namespace

void ExceptionReporter::SendIfNew(const ExceptionLogDetailParam& detail, const std::string& trace) {
    // The order matters: TakePlaceInLine counts up when it agrees, so it may only be asked about
    // an exception that is going to be sent.
    if (CanSendLog(detail.logString(), detail.stackTrace()) && TakePlaceInLine()) {
        ClientLogs::SendClientExceptionLog(detail, trace);
        if (gameHooks.canSendFirstLaunchFailedLog()) {
            FirstLaunchFailedLogParam& launch = LaunchLogs::firstLaunchLogParam();
            // This is a reference to the shared launch record, so the error stays in it after this
            // report.
            launch.set_error(detail);
            ClientLogs::SendClientLog(ClientLogCode::ID::FIRST_LAUNCH_FAILED, launch);
        }
    }
    // Runs even when nothing was sent, so the stored pair is the latest exception seen, not the
    // latest one reported.
    Remember(detail.logString(), detail.stackTrace());
}

void ExceptionReporter::Remember(std::string logString, std::string stackTrace) {
    preLogString_ = std::move(logString);
    preStackTrace_ = std::move(stackTrace);
}

void ExceptionLogHandler::OnCreate() {
    // The callback holds this, so the subscription must not outlive the handler; OnRemove ends it.
    subscription_ = SubscribeLog(
        [this](const LogEntry& entry) { HandleException(entry.text, entry.trace, entry.level); });
    SetJsonFailureHook([](const std::string& key, const std::string& failure, const JsonDictionary& record) {
        ExceptionLogSender::AddFailedJsonKey(key, failure);
        ExceptionLogSender::AddFailedJsonFile(key, record);
    });
}

void ExceptionLogHandler::OnRemove() {
    UnsubscribeLog(subscription_);
    SetJsonFailureHook(nullptr);
}

void ExceptionLogHandler::HandleException(const std::string& logString, const std::string& stackTrace,
                                          LogLevel type) {
    if (type != LogLevel::Exception) return;
    // A cancellation such as "Cancelled: scene left" is remembered but not reported.
    if (KindOf(logString) == CANCELLATION)
        reporter_.Remember(logString, stackTrace);
    else
        reporter_.SendIfNew(ExceptionLogGenerator::GetExceptionDetail(logString, stackTrace));
}

void ExceptionLogSender::SendExceptionLogIfNeeded(const std::string& logString,
                                                  const std::string& stackTrace) {
    SenderReporter().SendIfNew(ExceptionLogGenerator::GetExceptionDetail(logString, stackTrace));
}

namespace {

// The full text and the bare message of an exception, as the log stream would show them.
std::pair<std::string, std::string> TextsOf(const std::exception& exception) {
    // Only an Error carries a trace, which then follows its message on a new line. For other
    // exceptions both texts are the same.
    const auto* const error = dynamic_cast<const Error*>(&exception);
    return {error ? fmt::format("{}\n{}", error->what(), error->trace()) : exception.what(),
            exception.what()};
}

}  // namespace

void ExceptionLogSender::SendAddressableExceptionLogIfNeeded(const std::exception& exception,
                                                             const std::string& key) {
    const auto [text, message] = TextsOf(exception);
    // The bare message takes the place of the stack trace in the detail, since the trace is
    // already part of the text. The fixed string becomes the trace of the report itself.
    SenderReporter().SendIfNew(ExceptionLogGenerator::GetAddressableExceptionDetail(text, message, key),
                               "InvalidAssetKeyError");
}

void ExceptionLogSender::SendLobbyRequestExceptionLogIfNeeded(const std::exception& exception) {
    const auto [text, message] = TextsOf(exception);
    SenderReporter().SendIfNew(ExceptionLogGenerator::GetExceptionDetail(text, message),
                               "WebRequestError(Lobby.Init)");
}

// ---- Records that could not be read

void ExceptionLogSender::AddFailedJsonKey(const std::string& key, const std::string& exception) {
    // A later failure of the same key replaces the earlier one, so the map grows with the number
    // of different keys, not of failures.
    FailedJsonKeys()[key] = KindOf(exception);
}

void ExceptionLogSender::AddFailedJsonFile(const std::string& key, const JsonDictionary& source) {
    // Masking has to come before writing, as it works on keys and values. Shortening comes last,
    // so that the limit applies to the text that is sent.
    FailedJsonKeys()[key + "Source"] = Shortened(WriteJson(WithoutSecrets(source)));
}

bool ExceptionLogSender::CanSendLogForJson() {
    return !FailedJsonKeys().empty();
}

void ExceptionLogSender::SendJsonConvertExceptionLogIfNeeded() {
    // A copy, because the answer comes later and the map may have changed by then. The callback
    // compares against exactly what was sent.
    const std::map<std::string, std::string> sent = FailedJsonKeys();
    const ExceptionLogDetailParam detail = ExceptionLogGenerator::GetJsonConvertExceptionDetail(sent);
    if (!sent.empty()) {
        ClientLogs::SendClientExceptionLog(detail, "JsonConvert Failed", [sent](GameResponseParam answer) {
            // Without a good answer the entries stay and go out with the next report. The same
            // holds without a network, where the callback is not called.
            if (!answer || answer.isError()) return;
            // What has failed since waits for the next report.
            std::erase_if(FailedJsonKeys(), [&](const auto& entry) {
                const auto same = sent.find(entry.first);
                // Key and text must both match: an entry whose text has changed since the report
                // was sent is kept.
                return same != sent.end() && same->second == entry.second;
            });
        });
    }
    SenderReporter().Remember(detail.logString(), detail.stackTrace());
}

}  // namespace Kd521
