// The pieces that the player has found in the puzzle of the running event.
#pragma once

#include "core/WorkBase.h"
#include "data/puzzle/PuzzleProgressParam.h"
#include "engine/Task.h"

namespace Kd521 {

class WorkStageEventPuzzleProgress : public PjSystem::WorkBase {
public:
    engine::Task<void> UpdatePuzzleProgressAsync() { return {}; }  // the server tells of none yet
    void SetProgress(PuzzleProgressParam progress) { progress_ = std::move(progress); }

private:
    PuzzleProgressParam progress_;
};

}  // namespace Kd521
