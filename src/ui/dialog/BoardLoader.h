// Makes sure that the template of a window is loaded:
//
//     if (!co_await LoadBoardAsync(WINDOW_NAME)) co_return onClose();
//     CreateUI();
#pragma once

#include <string>

#include "engine/Task.h"

namespace Kd384 {

// Behind a waiting overlay, or at once when it is there. False when it cannot be had, or is being loaded already.
Task<bool> LoadBoardAsync(std::string name);

}  // namespace Kd384
