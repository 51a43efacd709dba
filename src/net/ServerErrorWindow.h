// What the player is told about a call that has failed, whichever way it was sent.
#pragma once

#include "engine/Callback.h"
#include "net/ClientLogCode.h"
#include "net/GameRequestCode.h"
#include "net/UIErrorWindow.h"

namespace Kd521 {

class ErrorParam;

class ServerErrorWindow {
public:
    // Opens the window that the error asks for; `error` is none after a failure without an answer. The button
    // of the error window runs the action. While another error window is open this one waits, as long as it
    // is still needed.
    static void OpenErrorWindow(GameRequestCode::ID requestCode, const ErrorParam& error, Callback<> action,
                                std::function<bool()> isNeeded);
    // The same with a text of the caller's.
    static void OpenErrorWindow(UIErrorWindow::Content content, std::function<bool()> isNeeded);
    // For a failure of the game's own, after which only the way to the lobby is left.
    static void OpenErrorWindow(ClientLogCode::ID code, Callback<> toLobby, std::function<bool()> isNeeded);

    static std::string GetErrorTitle(const ErrorParam& error);
    static std::string CreateErrorText(GameRequestCode::ID requestCode, const ErrorParam& error);
    // "032-1005": the number of the request, and that of the error plus 1000.
    static std::string GetErrorCode(GameRequestCode::ID requestCode, const ErrorParam& error);

    static std::string ConnectionTitle();
    static std::string ConnectionText(std::string_view errorCode);
    static std::string ErrorTitle();
    static std::string ErrorText(std::string_view errorCode);
};

}  // namespace Kd521
