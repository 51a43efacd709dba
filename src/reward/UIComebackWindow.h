// Hands over the chips that came with shared links. Who opens it has held them back under its name.
#pragma once

#include "engine/Callback.h"

namespace Kd521 {

// Not open yet: the player has them at once.
class UIComebackWindow {
public:
    static constexpr const char* WINDOW_NAME = "Comeback";

    static void CreateUI(std::int64_t count, const engine::Callback<>& onClose = {});
};

}  // namespace Kd521
