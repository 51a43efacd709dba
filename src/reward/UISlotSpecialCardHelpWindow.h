// Explains what special cards do at the machine.
#pragma once

#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UISlotSpecialCardHelpWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "SpecialEffectCardInfo";

    static Task<void> CreateUI(Callback<> onClose = {});

    std::string windowName() const override { return WINDOW_NAME; }
};

}  // namespace Kd521
