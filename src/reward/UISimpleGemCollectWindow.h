// Hands over gems that the server has credited and the client has not counted. A waiting overlay that is open goes with it.
#pragma once

#include "engine/Callback.h"

namespace Kd521 {

// Not open yet: the player has them at once.
class UISimpleGemCollectWindow {
public:
    static constexpr const char* WINDOW_NAME = "SimpleGemCollect";

    static void CreateUI(std::int64_t count, const engine::Callback<>& onClose = {});
};

}  // namespace Kd521
