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

    // Gives the callback that closes the overlay. It does nothing when none could be opened.
    static Callback<> CreateUI();

    // Closes the overlay two frames later, so that the window that comes next is there by then.
    void Close() override;

protected:
    void SECall() override {}

private:
    Routine CloseLater();

    std::string registName;  // the name of the overlay in the board manager
    RoutineHandle closer;
};

}  // namespace Kd384
