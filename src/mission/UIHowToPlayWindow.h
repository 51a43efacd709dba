// The rules of the game.
#pragma once

#include "engine/Callback.h"

namespace Kd521 {

// There is no such window yet.
class UIHowToPlayWindow {
public:
    static void CreateUIFromConfig(const engine::Callback<>& onClose) { onClose(); }
};

}  // namespace Kd521
