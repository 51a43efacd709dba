#include "mission/WorkTutorial.h"

#include "data/GameDataManager.h"

namespace Kd521 {

// Without the counts there is no tutorial; waiting for them would hold up the game for good.
bool WorkTutorial::InitByData() {
    GameDataManager::GetValueOrDefault(GameParamType::ID::TUTORIAL_STAGE_COUNT, tutorialStageCount_);
    GameDataManager::GetValueOrDefault(GameParamType::ID::TUTORIAL_STAGE_GUIDE_COUNT, stageGuideCount_);
    return GameDataManager::IsComplete();
}

}  // namespace Kd521
