// Lets a guest link the account with the social network.
#pragma once

#include "engine/Callback.h"

namespace Kd521 {

// There is no such window yet.
class UIConnectToFacebookWindow {
public:
    static void CreateUI(const engine::Callback<>& onClose = {}) { onClose(); }
};

}  // namespace Kd521
