// How the ranking of the day has ended for the player: first as a scene, then with the reward.
#pragma once

#include "engine/Callback.h"

namespace Kd521 {

// There are no such windows yet: each is over at once.
class UIRankingResultWindowEx {
public:
    static void CreateUI(const engine::Callback<>& onClose) { onClose(); }
};

class UIRankingResultWindow {
public:
    static void CreateUI(const engine::Callback<>& onClose) { onClose(); }
};

}  // namespace Kd521
