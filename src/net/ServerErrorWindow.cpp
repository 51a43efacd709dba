/*
 * Turns a failed call into what the player sees. Given a request code and the server's error, it
 * first tries a special window for an invalid client version or for maintenance, and otherwise
 * fills a Content with title, text, button and action. Ordinary error windows then pass through
 * one coroutine, which waits until no other is open and gives up once isNeeded says no. Without an
 * error record the failure is shown as one of the connection, with a retry.
 */
#include "net/ServerErrorWindow.h"

#include "core/CommonMessageID.h"
#include "core/MsgText.h"
#include "engine/Task.h"
#include "net/GameResponseParam.h"
#include "net/UIInvalidClientVersionWindow.h"
#include "net/UIMaintenanceWindow.h"

namespace Kd521 {
namespace {

using enum GameErrorCode::ID;

// The text of the server's choice; empty when it has made none that the game knows.
std::string OwnText(const ErrorWindowParam& window) {
    if (!window) return {};
    std::string text = MsgText::GetText(window.messageID());
    // The entries are applied in order, each to the result of the one before: "X of N" with X
    // replaced by 3 and N by 5 becomes "3 of 5".
    for (const ErrorMessageReplaceParam& entry : window.replace())
        ReplaceAll(text, entry.target(), entry.value());
    return text;
}

std::string WithCode(std::string_view messageID, std::string_view otherwise, std::string_view errorCode) {
    return MsgText::ReplaceName(MsgText::SafeGetText(messageID, otherwise), errorCode);
}

// Error windows open one after another. Where none can be made at all, the button counts as pressed after a
// while: a call that waits for the button would hold up the game for good.
Task<void> OpenWhenFree(UIErrorWindow::Content content, std::function<bool()> isNeeded) {
    constexpr double SECONDS_WITHOUT_WINDOW = 3;
    // Asked anew on each round of the wait, so isNeeded must hold a function: calling an empty
    // std::function throws. Both parameters are taken by value because the coroutine can outlive
    // the call that started it.
    while (isNeeded()) {
        if (!UIErrorWindow::IsOpen()) {
            // The content is not moved in, since its title, text and firstAction are still needed
            // below if no window can be made.
            if (UIErrorWindow::CreateUI(content)) co_return;
            LogError(fmt::format("no window can tell the player: {}: {}", content.title, content.text));
            co_await RealSeconds(SECONDS_WITHOUT_WINDOW);
            // The call may have been settled during the pause, and then its action must not run
            // any more.
            if (isNeeded()) content.firstAction();
            co_return;
        }
        co_await NextFrame();
    }
}

}  // namespace

void ServerErrorWindow::OpenErrorWindow(UIErrorWindow::Content content, std::function<bool()> isNeeded) {
    OpenWhenFree(std::move(content), std::move(isNeeded));
}

void ServerErrorWindow::OpenErrorWindow(ClientLogCode::ID code, Callback<> toLobby,
                                        std::function<bool()> isNeeded) {
    OpenErrorWindow({.mode = UIErrorWindow::BTN_MODE::ONE,
                     .title = ErrorTitle(),
                     .text = ErrorText(std::to_string(static_cast<std::int32_t>(code))),
                     .firstText = MsgText::SafeGetText(CommonMessageID::ErrorButton, "Back to the lobby"),
                     .firstAction = std::move(toLobby)},
                    std::move(isNeeded));
}

void ServerErrorWindow::OpenErrorWindow(GameRequestCode::ID requestCode, const ErrorParam& error,
                                        Callback<> action, std::function<bool()> isNeeded) {
    const GameErrorCode::ID code = error ? error.code() : ERROR_NULL;
    // On this return and the next the action is not passed to the window, and there is no wait for
    // another error window to close. If the special window cannot be made, the ordinary one below
    // takes its place.
    if (code == INVALID_CLIENT_VERSION && UIInvalidClientVersionWindow::CreateUI()) return;
    if (code == ON_MAINTENANCE && UIMaintenanceWindow::CreateUI(error)) return;

    using enum GameErrorReactionCode::ID;
    const GameErrorReactionCode::ID reaction = error ? error.reaction() : RETRY;
    UIErrorWindow::Content content{.title = GetErrorTitle(error),
                                   .text = CreateErrorText(requestCode, error)};
    content.firstAction = std::move(action);
    // Checked before the reaction, so RETRY or REMOVE from the server has no effect on this error.
    // With a reaction other than those two, the mode and the button text keep the defaults of
    // Content.
    if (code == CONNECTION_NOT_EQUAL) {
        content.mode = UIErrorWindow::BTN_MODE::ONE;
        content.firstText = MsgText::SafeGetText(CommonMessageID::ButtonOK, "OK");
        content.buttonID = UIErrorWindow::BTN_ID::OK_SHUTDOWN;
    } else if (reaction == RETRY || reaction == REMOVE) {
        content.mode = UIErrorWindow::BTN_MODE::ONE;
        content.firstText =
            MsgText::SafeGetText(reaction == RETRY ? "MSG_ID_GAME_ERROR_RETRY" : CommonMessageID::ButtonOK,
                                 reaction == RETRY ? "Retry" : "OK");
    }
    OpenErrorWindow(std::move(content), std::move(isNeeded));
}

std::string ServerErrorWindow::GetErrorTitle(const ErrorParam& error) {
    if (!error) return ConnectionTitle();
    return error.code() == ON_MAINTENANCE
               ? MsgText::SafeGetText("MSG_ID_GAME_MAINTENANCE_TITLE", "Maintenance")
               : ErrorTitle();
}

std::string ServerErrorWindow::CreateErrorText(GameRequestCode::ID requestCode, const ErrorParam& error) {
    const std::string errorCode = GetErrorCode(requestCode, error);
    if (!error) return ConnectionText(errorCode);
    if (error.code() == ON_MAINTENANCE) return {};
    // A text chosen by the server wins over the built-in ones, and no error code is added to it.
    if (const std::string own = OwnText(error.window()); !own.empty()) return own;
    if (error.code() != GET_FACEBOOK_INFO_FAILD) return ErrorText(errorCode);
    return WithCode(
        "MSG_ID_GAME_ERROR_FACEBOOK_CONNECT_EXPLAIN",
        "We are experiencing problems connecting to Facebook at the moment due to a congested network, or "
        "something went wrong. Please try again later.\n\nErrorCode : $$_NAME_$$",
        errorCode);
}

std::string ServerErrorWindow::GetErrorCode(GameRequestCode::ID requestCode, const ErrorParam& error) {
    // Adding 1000 keeps an error with the code 0 apart from no error at all: for request 7 they
    // give 007-1000 and 007-0000. The widths are minimums, so an error code of 9500 appears in
    // full as 10500.
    const std::int32_t number = error ? static_cast<std::int32_t>(error.code()) + 1000 : 0;
    return fmt::format("{:03}-{:04}", static_cast<std::int32_t>(requestCode), number);
}

std::string ServerErrorWindow::ConnectionTitle() {
    return MsgText::SafeGetText("MSG_ID_GAME_ERROR_CONNECTION_TITLE", "Connection Error");
}
std::string ServerErrorWindow::ConnectionText(std::string_view errorCode) {
    return WithCode("MSG_ID_GAME_ERROR_CONNECTION_EXPLAIN",
                    "A network error occurred.\nPlease check your connection and try again.\n\n"
                    "ErrorCode : $$_NAME_$$",
                    errorCode);
}
std::string ServerErrorWindow::ErrorTitle() {
    return MsgText::SafeGetText(CommonMessageID::ErrorTitle, "Error");
}
std::string ServerErrorWindow::ErrorText(std::string_view errorCode) {
    return WithCode(CommonMessageID::ErrorMessage, "An error has occurred.\n\nErrorCode : $$_NAME_$$",
                    errorCode);
}

}  // namespace Kd521
