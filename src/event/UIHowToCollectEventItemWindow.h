// Explains how the item of the running event is collected, and what an event is about.
#pragma once

#include "ui/dialog/info/UIUpdateInfoWindow.h"
#include "ui/widget/buttons/UICommonButton.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UIHowToCollectEventItemWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "HowToCollectEventItem";

    // A window that cannot be opened counts as closed.
    static Task<void> CreateUI(Callback<> onClose = {});
    std::string windowName() const override { return WINDOW_NAME; }

protected:
    void Reset() override;
};

class UIHowToCollectEventItemButton : public UICommonButton {
protected:
    void OnClickButton() override { UIHowToCollectEventItemWindow::CreateUI(); }
};

// Announces the event. If a help button has opened it, the button to the event's map closes it, too.
class UIEventMissionInfoWindow : public UIUpdateInfoWindow {
protected:
    void UpdateInit() override;

private:
    void OnClickChangeMap();

    Ref<Button_Box> changeMapButton_;

    TEMPLATE_FIELDS(UIEventMissionInfoWindow, changeMapButton_)
};

}  // namespace Kd521
