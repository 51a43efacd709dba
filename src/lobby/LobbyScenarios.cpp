/*
 * Plays two guided sequences as coroutines that open windows one after another. A wait polls a
 * flag that the window's callback sets; callback and wait share it through a shared_ptr, so it
 * stays valid whichever of them lives longer. The waits also end when the scene object they belong
 * to is gone.
 */
#include "lobby/LobbyScenarios.h"

#include <array>

#include "data/Work.h"
#include "data/info/UpdateInfoDataManager.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/mission/WorkTutorial.h"
#include "data/player/WorkFlag.h"
#include "data/player/WorkUserInfo.h"
#include "ui/dialog/UIGuideWindow.h"
#include "ui/dialog/info/InfoWindowManager.h"
#include "ui/dialog/info/UIUpdateInfoWindow.h"

namespace Kd521 {

using Flag = std::shared_ptr<bool>;

// ---- The first stage

bool ScenarioAsyncLobbyFirstStage::IsValid() const {
    return Work::userInfo()->stage() == 0;
}

Task<void> ScenarioAsyncLobbyFirstStage::PlayScenarioAsync() {
    constexpr std::int32_t FirstStage = 1;
    constexpr std::array SHOWN{UserFlagID::ID::USER_FLAG_TUT_FIRST_START,
                               UserFlagID::ID::USER_FLAG_TUT_GUIDE_LOBBY};
    if (IsValid()) {
        const Flag isEnd = std::make_shared<bool>(false);
        const ObjectRef guide =
            scrollMap->DisplayStageGuide(FirstStage, TutorialMessageID::FirstStageLeadMessageID,
                                         UserFlagID::ID::USER_FLAG_NULL, [isEnd] { *isEnd = true; });
        if (guide) co_await Until([isEnd, map = scrollMap] { return *isEnd || !map; });
        // Work can be gone after the wait, and the flags are reached through it.
        if (!Work::instance()) co_return;
        Work::flag()->SetFlag(SHOWN);
        if (scrollMap) scrollMap->DisableMapScroll();  // nothing but this stage is open
    }
    isCompleted_ = true;
}

// ---- The way to the quest

bool ScenarioAsyncQuestModeGuide::IsValid() const {
    // This class does not set the flag itself, so the sequence applies again until other code has
    // set it.
    return !Work::flag()->GetFlag(UserFlagID::ID::USER_FLAG_TUT_WELCOME);
}

Task<void> ScenarioAsyncQuestModeGuide::PlayScenarioAsync() {
    if (IsValid()) {
        co_await DisplayPrivacyPolicyAsync();
        // The step before also returns when the lobby is gone, so its return does not prove that
        // the windows were closed. Hence the lobby is tested before each further step.
        if (sceneObject) co_await DisplayInfoWindowAsync();
        if (sceneObject) co_await DisplayGateAsync();
    }
    isCompleted_ = true;
}

Task<void> ScenarioAsyncQuestModeGuide::DisplayPrivacyPolicyAsync() {
    // The wait is inside the loop, so the second window opens only after the first is closed. A
    // document without data counts as closed at once.
    for (const char* const name : {"UPDATE_INFO_TERMS_OF_SERVICE", "UPDATE_INFO_PRIVACY_POLICY"}) {
        const Flag isEnd = std::make_shared<bool>(false);
        const UpdateInfoParam info = UpdateInfoDataManager::GetUpdateInfoParam(name);
        if (!info.isEmpty())
            UIUpdateInfoWindow::CreateUI(info, [isEnd] { *isEnd = true; });
        else
            *isEnd = true;
        co_await Until([isEnd, lobby = sceneObject] { return *isEnd || !lobby; });
    }
}

Task<void> ScenarioAsyncQuestModeGuide::DisplayInfoWindowAsync() {
    const auto infoManager = InfoWindowManager::Create(true);
    // The manager is driven from here, one Update() per frame. The lobby is tested on each round
    // because it can vanish during NextFrame().
    while (sceneObject && !infoManager->isComplete()) {
        infoManager->Update();
        co_await NextFrame();
    }
    // The loop may have ended because the lobby went away; then the entry is not noted.
    if (sceneObject) Work::lobby()->set_isAlreadyIntoLobby(true);
}

Task<void> ScenarioAsyncQuestModeGuide::DisplayGateAsync() {
    constexpr const char* GuidePath = "Scene/Casino000/Prefab/Tutorial/QuestModeGuide.prefab";
    const Flag isEnd = std::make_shared<bool>(false);
    UIGuideWindow::CreateUIButtonInWindow(
        {.guideWindowPath = GuidePath, .pivot = sceneObject, .onClose = [isEnd] { *isEnd = true; }}, false);
    co_await Until([isEnd, lobby = sceneObject] { return *isEnd || !lobby; });
}

}  // namespace Kd521
