// The pieces that the player has found in the puzzle of the running event.
#pragma once

#include "core/WorkBase.h"
#include "battle/PuzzleProgressParam.h"

namespace Kd521 {

class WorkStageEventPuzzleProgress : public PjSystem::WorkBase {
public:
    void SetProgress(PuzzleProgressParam progress) { progress_ = std::move(progress); }

private:
    PuzzleProgressParam progress_;
};

}  // namespace Kd521
