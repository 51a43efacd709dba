// Explains what special cards do at the machine.
#pragma once

#include "engine/Callback.h"

namespace Kd521 {

// Not open yet: it is over at once.
class UISlotSpecialCardHelpWindow {
public:
    static constexpr const char* WINDOW_NAME = "SpecialEffectCardInfo";

    static void CreateUI(const engine::Callback<>& onClose = {}) { onClose(); }
};

}  // namespace Kd521
