// What the reels of a machine are doing. They go through these states from START down, and back to STOP.
#pragma once

#include "core/EnumUtil.h"

namespace Kd521 {

class SlotPanelState : public EnumHolder<SlotPanelState> {
public:
    MEMBER_ENUM(ID, NULL_,
                STOP,             // at rest: only now a spin can start
                START,            // a spin has been asked for
                STARTING,         // one reel starts after another
                SPIN,             // they get faster
                SPINING,          // they run, until there is a grid to stop on
                DECELERATION,     // there is a grid to stop on
                STOPPING,         // one reel stops after another
                SYMBOL_CHANGE,    // all rest, but the grid is to be revealed
                SYMBOL_CHANGING)  // the grid is being revealed
};

}  // namespace Kd521
