// Tells that the server is closed, and until when. The player can only leave.
#pragma once

#include "net/SystemWindow.h"

namespace Kd521 {

class ErrorParam;

class UIMaintenanceWindow : public SystemWindow {
public:
    // The window that is open already, or a new one; none when there is no template.
    static Ref<UIMaintenanceWindow> CreateUI(const ErrorParam& error, bool isDebug = false);

private:
    void Fill(const ErrorParam& error, bool isDebug);

    inline static Ref<UIMaintenanceWindow> open_;

    Ref<Label> message_;
    Ref<Label> term_;
    Ref<ClickButton> quitButton_;

    TEMPLATE_FIELDS(UIMaintenanceWindow, message_, term_, quitButton_)
};

}  // namespace Kd521
