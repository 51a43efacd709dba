/*
 * Compares the player's stage with two limits from the game parameters to tell whether the
 * tutorial and the stage guide are on, and opens tutorial windows through a hook.
 */
#include "data/mission/WorkTutorial.h"

#include "data/GameDataManager.h"
#include "data/Work.h"
#include "data/player/WorkUserInfo.h"
#include "net/GameHooks.h"

namespace Kd521 {

// When the table lacks the counts there is no tutorial; waiting for them would hold up the game for good.
bool WorkTutorial::InitByData() {
    GameDataManager::GetValueOrDefault(GameParamType::ID::TUTORIAL_STAGE_COUNT, tutorialStageCount_);
    GameDataManager::GetValueOrDefault(GameParamType::ID::TUTORIAL_STAGE_GUIDE_COUNT, stageGuideCount_);
    return GameDataManager::IsComplete();
}

bool WorkTutorial::IsTutorial() const {
    // The limit is exclusive: with a count of 3, stages 0 to 2 belong to the tutorial. The initial
    // -1 rules out stage 0 as well.
    return Work::userInfo()->stage() < tutorialStageCount_;
}
bool WorkTutorial::IsStageGuideTutorial() const {
    return Work::userInfo()->stage() < stageGuideCount_;
}

void WorkTutorial::CreateTutorialWindow(const TutorialInfoDataParam& row,
                                        const Callback<>& onCloseTutorialWindow) {
    const bool isKnown = row && !row.isEmpty() && row.tutorialID() != TutorialInfoType::ID::NULL_;
    // Callers continue in the callback, so it has to run here when no window opens.
    if (!isKnown || !gameHooks.openTutorialWindow) return onCloseTutorialWindow();
    gameHooks.openTutorialWindow(TutorialInfoType::ID_TO_NAME(row.tutorialID()), row.window(),
                                 onCloseTutorialWindow);
}

}  // namespace Kd521
