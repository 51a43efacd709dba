// A question whose answer can be awaited:
//
//     if (!co_await UIConfirmWindow::CreateUIAsync("Leave the table?", "Leave")) co_return;
#pragma once

#include "engine/ui/Label.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UIConfirmWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "ConfirmWindow";

    // False when the player closes the window without an answer, and when it cannot be opened or vanishes
    // with its scene.
    static Task<bool> CreateUIAsync(std::string text, std::string btnText, ObjectRef character = {},
                                    SE_TYPE seType = SE_TYPE::DEFAULT);

    std::string windowName() const override { return WINDOW_NAME; }

private:
    void OnClickOKButton() { Select(true); }
    void OnClickCustomCloseButton() override { Select(false); }
    void Select(bool ok) {
        isOK = ok;
        isSelected = true;
    }

    ObjectRef characterLocator;
    Ref<Label> windowTextLabel;
    Ref<Label> buttonTextLabel;
    Ref<Button_Box> button;

    bool isOK = false;
    bool isSelected = false;

    TEMPLATE_FIELDS(UIConfirmWindow, characterLocator, windowTextLabel, buttonTextLabel, button)
};

}  // namespace Kd521
