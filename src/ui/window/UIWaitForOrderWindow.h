// The overlay that holds the player up while an answer is awaited.
#pragma once

#include "net/GameHooks.h"

namespace Kd384 {

class UIWaitForOrderWindow {
public:
    static void CreateUI(bool isOnlyMask = false, bool displayMask = true) {
        Kd521::gameHooks.openWaitForOrder();
    }
    static void CloseUI(engine::Callback<> onClose = {}, engine::Callback<> onDestroy = {}) {
        Kd521::gameHooks.closeWaitForOrder(std::move(onClose), std::move(onDestroy));
    }
};

}  // namespace Kd384
