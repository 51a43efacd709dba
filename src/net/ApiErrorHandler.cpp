/*
 * Turns a failed request into an error window and decides whether the request lives on. Transport
 * failures get a retry window with a short code. Errors in an answer follow the reaction that the
 * server sent, and the result tells ApiRequestBase::Fail() whether to remove the request.
 */
#include "net/ApiErrorHandler.h"

#include "core/MsgText.h"
#include "net/AsyncNetworkManager.h"
#include "net/GameResponseParam.h"
#include "net/LogApiRequests.h"
#include "net/ServerErrorWindow.h"

namespace Kd521 {
namespace {

// Pads both numbers to three digits: request code 7 with HTTP status 404 gives "007-404", and with
// NetworkErrorCode "007-010".
std::string TransportCode(GameRequestCode::ID requestCode, std::int32_t number) {
    return fmt::format("{:03}-{:03}", static_cast<std::int32_t>(requestCode), number);
}

void OpenRetryWindow(std::string title, std::string text) {
    ServerErrorWindow::OpenErrorWindow({.mode = UIErrorWindow::BTN_MODE::ONE,
                                        .title = std::move(title),
                                        .text = std::move(text),
                                        .firstText = MsgText::SafeGetText("MSG_ID_GAME_ERROR_RETRY", "Retry"),
                                        .firstAction = &AsyncNetworkManager::RetryConnection},
                                       &AsyncNetworkManager::NeedsRetry);
}

void ReportError(GameRequestCode::ID requestCode, GameErrorCode::ID code) {
    using enum GameErrorCode::ID;
    // A failed error log is not reported in turn, or one failure could lead to the next report. Of
    // the other requests only the two error codes below are logged.
    if (requestCode == GameRequestCode::ID::SEND_1000_ERROR_LOG) return;
    if (code != ERROR_NULL && code != GET_FACEBOOK_INFO_FAILD) return;
    JsonConverter entry;
    entry.Add("request Code", GameRequestCode::ID_TO_NAME(requestCode));
    entry.Add("retry Count", "None");
    const auto logCode =
        code == ERROR_NULL ? ClientLogCode::ID::SERVER_ERROR_1000 : ClientLogCode::ID::SERVER_ERROR_1015;
    AsyncNetworkManager::SendRequestWithoutNotice(
        NewObject<ApiSendClientErrorRequest>(logCode, ClientLogEntries{entry}));
}

}  // namespace

void ApiErrorHandler::HandleNetworkError(GameRequestCode::ID requestCode) {
    OpenRetryWindow(ServerErrorWindow::ConnectionTitle(),
                    ServerErrorWindow::ConnectionText(TransportCode(requestCode, NetworkErrorCode)));
}

void ApiErrorHandler::HandleHttpError(GameRequestCode::ID requestCode, std::int32_t httpStatus) {
    OpenRetryWindow(ServerErrorWindow::ErrorTitle(),
                    ServerErrorWindow::ErrorText(TransportCode(requestCode, httpStatus)));
}

bool ApiErrorHandler::HandleResponseError(GameRequestCode::ID requestCode, const ErrorParam& error) {
    using enum GameErrorReactionCode::ID;
    // An answer that could not be read has no reaction, so it is treated as one to retry.
    const GameErrorReactionCode::ID reaction = error ? error.reaction() : RETRY;
    if (error) ReportError(requestCode, error.code());
    // The caller deals with the error itself, so no window opens, yet the report above has been
    // made. The request is still given up.
    if (reaction == ENTRUST) return true;

    Callback<> action;
    // With REMOVE the button runs the other requests again; this one is final by then, and
    // Connect() passes it over. Other reactions leave the action empty.
    if (reaction == RETRY || reaction == REMOVE) action = &AsyncNetworkManager::RetryConnection;
    // The window of a request that is given up is always shown, as it tells why. Others are of no use once
    // the requests run again.
    ServerErrorWindow::OpenErrorWindow(requestCode, error, std::move(action), [reaction] {
        return reaction != RETRY || AsyncNetworkManager::NeedsRetry();
    });
    return reaction != RETRY;
}

}  // namespace Kd521
