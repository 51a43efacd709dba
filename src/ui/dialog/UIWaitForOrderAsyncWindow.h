// A waiting overlay for one caller alone, which is shown while something is loaded:
//
//     const Callback<> close = UIWaitForOrderAsyncWindow::CreateUI();
//     co_await FetchAsync();
//     close();
#pragma once

#include "ui/dialog/UIDialogBase.h"

namespace Kd384 {

class UIWaitForOrderAsyncWindow : public UIDialogBase {
public:
    static constexpr const char* WINDOW_NAME = "WaitForOrderAsync";

    // Gives what closes it, which does nothing when no overlay could be opened.
    static Callback<> CreateUI();

    // Two frames later, so that the window that comes next is there by then.
    void Close() override;

protected:
    void SECall() override {}

private:
    Routine CloseLater();

    std::string registName;  // under which the board manager knows it
    RoutineHandle closer;
};

}  // namespace Kd384
