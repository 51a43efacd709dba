#include "mission/WorkTutorial.h"

#include "data/GameDataManager.h"

namespace Kd521 {

bool WorkTutorial::InitByData() {
    return GameDataManager::GetValueOrDefault(GameParamType::ID::TUTORIAL_STAGE_COUNT, tutorialStageCount_) &&
           GameDataManager::GetValueOrDefault(GameParamType::ID::TUTORIAL_STAGE_GUIDE_COUNT, stageGuideCount_);
}

}  // namespace Kd521
