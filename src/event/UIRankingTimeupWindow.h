// Tells the player that the time of an event is up.
#pragma once

#include "engine/Callback.h"

namespace Kd521 {

// There is no such window yet: the event ends at once.
class UIRankingTimeupWindow {
public:
    static void CreateUI(const engine::Callback<>& onClose) { onClose(); }
};

}  // namespace Kd521
