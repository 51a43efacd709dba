// What the server has to tell every player, and the button that is there while it has.
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/ScrollBar.h"
#include "ui/widget/buttons/UICommonButton.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UINoticeWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "Notice";

    static void CreateUI(Callback<> onClose = {}) {
        UICommonWindow::CreateUI<UINoticeWindow>(WINDOW_NAME, {}, std::move(onClose));
    }

    std::string windowName() const override { return WINDOW_NAME; }

protected:
    void Reset() override;
    void UpdateInit() override;

private:
    Ref<Label> messageLabel;
    Ref<ScrollBar> scrollBar;

    TEMPLATE_FIELDS(UINoticeWindow, messageLabel, scrollBar)
};

class UINoticeWindowButton : public UICommonButton {
protected:
    void FrameUpdate() override;
    void OnClickButton() override { UINoticeWindow::CreateUI(); }
};

}  // namespace Kd521
