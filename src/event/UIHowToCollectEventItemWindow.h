// Explains how the item of the running event is collected.
#pragma once

#include "engine/Callback.h"

namespace Kd521 {

// Not open yet: it is over at once.
class UIHowToCollectEventItemWindow {
public:
    static constexpr const char* WINDOW_NAME = "HowToCollectEventItem";

    static void CreateUI(const engine::Callback<>& onClose = {}) { onClose(); }
};

}  // namespace Kd521
