// Changes the scene behind the fade screen, and knows which one is open. There is one at a time, beside those
// that stay for the whole run. Features ask for a change by GameSceneTransition.
#pragma once

#include <string>
#include <vector>

#include "app/resource/ResourceList.h"
#include "app/scene/TransitionFade.h"
#include "core/SingletonSceneObject.h"
#include "data/Rododivi_Name_Type.h"
#include "engine/Fields.h"
#include "engine/Task.h"

namespace PjSystem {

class SceneTransitionManager : public SingletonSceneObject<SceneTransitionManager> {
public:
    using ID = Rododivi_Name_Type::ID;

    static constexpr const char* SceneTransitionFade = "TransitionFade";  // the scene, and the object in it

    // Nothing happens while another change is under way.
    static void ReqNextScene(ID id, bool isWait, bool isStopBGM, std::vector<std::string> resList);
    static void SetReady();  // the new scene may be shown

    static bool IsRun() { return instance() && instance()->isTransitioning_; }
    static bool IsComplete() { return instance() && instance()->isComplete(); }
    bool isComplete() const override { return isTransitionReady_; }

    // To be awaited; both end with a cancellation when the component's object has gone.
    static auto WaitUntilTransitionCompleted(const Component& cancelOnDestroy) {
        return Until([] { return !IsRun(); }).With(&cancelOnDestroy.object());
    }
    // ... until it is ready, that is, until the fade screen is there.
    static auto WaitUntilTransitionNotReady(const Component& cancelOnDestroy) {
        return Until(&SceneTransitionManager::IsComplete).With(&cancelOnDestroy.object());
    }

    // --- the scene that is open; until the new one opens, the old one ---
    static ID GetNowSceneID() { return instance() ? instance()->currentSceneId_ : ID::COUNT; }
    static std::string GetNowSceneName() {
        return std::string(Rododivi_Name_Type::ID_TO_SCENE(GetNowSceneID()));
    }
    static bool IsSlotScene();
    static bool IsLobbyScene();

    // --- the fade screen ---
    static void StartFade(float time, bool isWait);
    static bool IsFadeRunning() { return IsComplete() && instance()->fade_ && instance()->fade_->isRun(); }
    static void HideFade();  // for the rest of the run, in which nothing can be played any more
    // The callback runs at the end of the little game, or at once when there is none.
    static void StartMiniGame(std::function<void()> callback);
    static void EndMiniGame();
    static bool isMiniGameActive();

protected:
    void OnInitialize() override;
    void OnFinalize() override;

private:
    Task<void> LoadFade();

    // The parts of a change. One that fails is reported, and the others follow all the same: whatever
    // happens, the screen is uncovered again.
    Task<void> Transit(ID id);
    Task<void> Cover(ID id);
    Task<void> LoadMissingTables(ID id);
    Task<void> DownloadEventAssets(ID id);
    Task<void> LoadResources(ID id);
    Task<void> CloseScene(ID id);
    Task<void> OpenScene(ID id);
    Task<void> AwaitReady(ID id);
    Task<void> AwaitPictures(ID id);
    Task<void> Uncover(ID id);

    bool isTransitionReady_ = false;
    bool isWaitingAfterTransition_ = false;
    bool isTransitioning_ = false;
    Ref<ResourceList> resList_;  // of the next scene
    Ref<TransitionFade> fade_;
    ID currentSceneId_ = ID::NONE;
};

}  // namespace PjSystem
