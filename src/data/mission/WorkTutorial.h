// How far the player is led by the hand.
#pragma once

#include <functional>

#include "core/WorkBase.h"
#include "data/mission/TutorialInfoDataManager.h"

namespace Kd521 {

class WorkTutorial : public PjSystem::WorkBase {
public:
    bool InitByData() override;

    bool IsTutorial() const;  // on the first stages

    // There are no tutorials yet.
    static void CreateTutorialWindow(const std::vector<TutorialInfoDataParam>& rows,
                                     const std::function<void()>& onClose) {
        if (onClose) onClose();
    }
    bool IsStageGuideTutorial() const { return false; }

private:
    std::int32_t tutorialStageCount_ = 0;
    std::int32_t stageGuideCount_ = 0;
};

}  // namespace Kd521
