// Explains what gems are good for.
#pragma once

#include "ui/widget/buttons/UICommonButton.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

// Adds only a name and a way to open it to the common window, which does the rest.
class UIGemsGuideWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "GemsGuide";

    static void CreateUI(Callback<> onClose = {}) {
        UICommonWindow::CreateUI<UIGemsGuideWindow>(WINDOW_NAME, {.nestingPanelNo = 0}, std::move(onClose));
    }
    std::string windowName() const override { return WINDOW_NAME; }
};

// A button for any place that offers the guide. It passes no callback, so nothing follows when the
// guide closes.
class UIGemsGuideButton : public UICommonButton {
protected:
    void OnClickButton() override { UIGemsGuideWindow::CreateUI(); }
};

}  // namespace Kd521
