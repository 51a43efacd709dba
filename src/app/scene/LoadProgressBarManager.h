// Knows which bar is the one that the player sees.
#pragma once

#include "app/scene/LoadingProgressBar.h"
#include "engine/Wait.h"

namespace Kd521 {

class LoadProgressBarManager {
public:
    static void Setup(std::int32_t max, std::function<std::int32_t()> count);
    static bool IsCompleted();
    // To be awaited.
    static auto WaitUntilCompleted() { return Until(&LoadProgressBarManager::IsCompleted); }
};

}  // namespace Kd521
