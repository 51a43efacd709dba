// Explains the traps that guard pieces of a puzzle.
#pragma once

#include "engine/Callback.h"

namespace Kd521 {

class UITrapInfoWindow {
public:
    static constexpr const char* WINDOW_NAME = "TrapInfo";

    // Not open yet: the player goes on at once.
    static void CreateUI(const engine::Callback<>& onClose = {}) { onClose(); }
};

}  // namespace Kd521
