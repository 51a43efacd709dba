// The pieces that the player has found in the puzzle of the running event.
#pragma once

#include "core/WorkBase.h"

namespace Kd521 {

class WorkStageEventPuzzleProgress : public PjSystem::WorkBase {};

}  // namespace Kd521
