// The open windows. So far it only knows whether they may be used.
#pragma once

#include "core/Names.h"

namespace Kd384varn {

class BoardManager {
public:
    static void AllBoardToDisable() { isEnabled_ = false; }
    static void AllBoardToEnable() { isEnabled_ = true; }
    static bool isEnabled() { return isEnabled_; }

private:
    inline static bool isEnabled_ = true;
};

}  // namespace Kd384varn
