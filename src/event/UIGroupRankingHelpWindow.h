// Explains the ranking of the day.
#pragma once

#include "engine/Callback.h"

namespace Kd521 {

// There is no such window yet.
class UIGroupRankingHelpWindow {
public:
    static constexpr const char* WINDOW_NAME = "RankingHelp";

    static void CreateUI(const engine::Callback<>& onClose = {}) { onClose(); }
};

}  // namespace Kd521
