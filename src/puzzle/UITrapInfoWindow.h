// Explains the traps that guard pieces of a puzzle.
#pragma once

#include "engine/Fields.h"
#include "ui/widget/buttons/UICommonButton.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

// The board's name and windowName() share one constant, so opening the window and looking it up
// agree.
class UITrapInfoWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "TrapInfo";

    static Task<void> CreateUI(Callback<> onClose = {});

    std::string windowName() const override { return WINDOW_NAME; }

protected:
    void UpdateClose() override { CloseBoard(); }
};

// Opens the window without awaiting the task, so the click returns at once and no close action
// runs.
class UITrapInfoWindowButton : public UICommonButton {
protected:
    void OnClickButton() override { UITrapInfoWindow::CreateUI(); }
};

}  // namespace Kd521
