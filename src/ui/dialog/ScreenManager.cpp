/*
 * Compares the display with the previous look, whose values it replaces.
 */
#include "ui/dialog/ScreenManager.h"

#include "engine/art/Display.h"
#include "engine/ui/Screen.h"

namespace Kd384 {

bool ScreenManager::Look() {
    const Display& display = Screen::current().display();
    const glm::ivec2 size(display.canvas());
    // Both values are exchanged before the comparison, so neither goes stale when the other
    // changed.
    const MyScreen before = std::exchange(screen_, {size.x, size.y});
    const bool wasFullScreen = std::exchange(isFullScreen_, display.isFullScreen());
    return before != screen_ || wasFullScreen != isFullScreen_;
}

}  // namespace Kd384
