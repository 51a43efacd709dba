// How far the player is led by the hand.
#pragma once

#include "core/WorkBase.h"

namespace Kd521 {

class WorkTutorial : public PjSystem::WorkBase {
public:
    bool InitByData() override;

    bool IsTutorial() const;  // on the first stages

private:
    std::int32_t tutorialStageCount_ = 0;
    std::int32_t stageGuideCount_ = 0;
};

}  // namespace Kd521
