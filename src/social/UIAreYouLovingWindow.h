// Asks players who like the game to say so in the store.
#pragma once

#include "engine/Callback.h"

namespace Kd521 {

// There is no such window yet.
class UIAreYouLovingWindow {
public:
    static void CreateUI(const engine::Callback<>& onClose) { onClose(); }
};

}  // namespace Kd521
