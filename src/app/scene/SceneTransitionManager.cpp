/*
 * Carries out a change of scene as one chain of awaited steps, and answers static questions about
 * the scene that is open. ReqNextScene notes the request and starts Transit, which covers the
 * screen, loads what is needed, swaps the scenes and uncovers again. Two flags steer this:
 * isTransitioning_ turns away further requests until the chain has ended, and
 * isWaitingAfterTransition_ keeps the cover up until SetReady clears it. The static functions can
 * be called without a manager, and those that use the fade screen also without one.
 */
#include "app/scene/SceneTransitionManager.h"

#include "app/remote/AddressableAssetsUtility.h"
#include "app/scene/LoadProgressBarManager.h"
#include "app/scene/SceneUtil.h"
#include "app/sound/SoundManager.h"
#include "core/GlobalTimer.h"
#include "data/AtlasTypeDataManager.h"
#include "data/Work.h"
#include "data/event/StageEventClientConfigDataManager.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/slot/SlotBetDataManager.h"
#include "engine/Templates.h"
#include "engine/ui/Screen.h"
#include "net/ExceptionLog.h"
#include "net/GameHooks.h"

namespace PjSystem {

ANSWER_HOOKS(Scenes) {
    gameHooks.sceneName = SceneTransitionManager::GetNowSceneName;
    gameHooks.hideTransitionFade = SceneTransitionManager::HideFade;
}

namespace {

// Spent twice in a change, since the fade screen uses the same time for covering and for
// uncovering: 0.2 seconds each way.
constexpr float FADE_TIME = 0.2F;

std::string AddressOf(std::string_view scene) {
    return fmt::format("Scene/{}", scene);
}

// Null for an id without a scene, and while its scene is not open.
Scene* FindScene(Rododivi_Name_Type::ID id) {
    const std::string_view name = Rododivi_Name_Type::ID_TO_SCENE(id);
    return name.empty() ? nullptr : World::current().FindScene(name);
}

}  // namespace

// ---- The manager's own life

void SceneTransitionManager::OnInitialize() {
    // The first open scene whose name gives an id other than NONE becomes the current one; the
    // names after it are not looked up.
    for (const Scene* scene : World::current().scenes()) {
        if (currentSceneId_ == ID::NONE) currentSceneId_ = Rododivi_Name_Type::SCENE_TO_ID(scene->name());
    }
    resList_ = object().AddComponent<ResourceList>();
    LoadFade();
}

Task<void> SceneTransitionManager::LoadFade() {
    if (!World::current().FindScene(SceneTransitionFade))
        co_await Templates::current().LoadScene(AddressOf(SceneTransitionFade));
    fade_ = FindComponentByName<TransitionFade>(SceneTransitionFade);
    // Set last, so that whoever waits for IsComplete finds the search for the fade screen already
    // done.
    isTransitionReady_ = true;
}

void SceneTransitionManager::OnFinalize() {
    if (resList_) std::exchange(resList_, nullptr)->Destroy();
}

// ---- What others ask

bool SceneTransitionManager::IsSlotScene() {
    return SceneUtil::IsSlotScene(GetNowSceneID());
}
bool SceneTransitionManager::IsLobbyScene() {
    return SceneUtil::IsLobbyScene(GetNowSceneID());
}

void SceneTransitionManager::StartFade(float time, bool isWait) {
    if (instance() && instance()->fade_) instance()->fade_->StartFade(time, isWait);
}

void SceneTransitionManager::HideFade() {
    if (instance() && instance()->fade_) instance()->fade_->SetForceDisable(true);
}

void SceneTransitionManager::StartMiniGame(std::function<void()> callback) {
    if (instance() && instance()->fade_)
        instance()->fade_->StartMiniGame(std::move(callback));
    else if (callback)
        callback();
}

void SceneTransitionManager::EndMiniGame() {
    if (instance() && instance()->fade_) instance()->fade_->EndMiniGame();
}

bool SceneTransitionManager::isMiniGameActive() {
    return instance() && instance()->fade_ && instance()->fade_->isMiniGameActive();
}

void SceneTransitionManager::SetReady() {
    // Outside a change this does nothing, and ReqNextScene sets the flag anew, so a call that
    // comes too early does not shorten the next change.
    if (IsRun()) instance()->isWaitingAfterTransition_ = false;
}

// ---- A change of scene

void SceneTransitionManager::ReqNextScene(ID id, bool isWait, bool isStopBGM,
                                          std::vector<std::string> resList) {
    if (!instance() || IsRun()) return;
    SceneTransitionManager& manager = *instance();
    // Both flags must be set before Transit is called: SetReady has no effect while
    // isTransitioning_ is false, and OpenScene relies on it when there is no scene.
    manager.isWaitingAfterTransition_ = isWait;
    manager.isTransitioning_ = true;
    manager.resList_->Init();
    manager.resList_->CreateList(std::move(resList));
    if (isStopBGM)
        SoundManager::StopAll(SoundManager::FastBGMFadeTime);
    else
        SoundManager::StopAllWithoutBGM_USUALLY(SoundManager::DefaultBGMFadeTime);
    manager.Transit(id);
}

Task<void> SceneTransitionManager::Transit(ID id) {
    // The order matters: resources are loaded and the cover is complete before the old scene goes,
    // and the old scene goes before the new one is loaded. Each part takes the id, even if it does
    // not use it, so that all fit into one list of member pointers.
    for (const auto part : {&SceneTransitionManager::Cover, &SceneTransitionManager::LoadMissingTables,
                            &SceneTransitionManager::DownloadEventAssets,
                            &SceneTransitionManager::LoadResources, &SceneTransitionManager::CloseScene,
                            &SceneTransitionManager::OpenScene, &SceneTransitionManager::AwaitReady,
                            &SceneTransitionManager::AwaitPictures, &SceneTransitionManager::Uncover}) {
        try {
            co_await (this->*part)(id);
        } catch (...) {
            // A wait that is tied to this object ends with an exception when the object has gone.
            // No member may be touched then, so the chain stops here instead of going on to the
            // next part.
            if (!alive()) co_return;
            LogException(std::current_exception(), "a change of scene");
        }
    }
    isTransitioning_ = false;
}

Task<void> SceneTransitionManager::Cover(ID id) {
    World& world = World::current();
    if (Scene* const fade = world.FindScene(SceneTransitionFade)) world.SetActiveScene(*fade);
    // This only starts the fade and does not wait for it; LoadResources does so at its end. The
    // `true` holds the cover until Uncover releases it.
    StartFade(FADE_TIME, true);  // the cover of the game's start may be there already
    ExceptionLogSender::SendJsonConvertExceptionLogIfNeeded();
    co_return;
}

// No slot machine can be shown without these two tables.
Task<void> SceneTransitionManager::LoadMissingTables(ID id) {
    if (!SceneUtil::IsSlotScene(id)) co_return;
    if (AtlasTypeDataManager::IsMissingLoadJson()) co_await AtlasTypeDataManager::RecreateDicWithAPIAsync();
    if (SlotBetDataManager::IsMissingLoadJson()) co_await SlotBetDataManager::RecreateDicWithAPIAsync();
}

Task<void> SceneTransitionManager::DownloadEventAssets(ID id) {
    const std::string map = Work::lobby() ? Work::lobby()->lobbyMapID() : "";
    if (!SceneUtil::IsLobbyScene(id) || map.empty() || map == "NORMAL") co_return;
    const auto look = StageEventClientConfigDataManager::GetStageEventClientConfigParam(map);
    if (!look.isAddressable()) co_return;
    co_await AddressableAssetsUtility::DownloadAssetsWhenLabelExistsAsync(look.GetCommonAssetsLabel());
    co_await AddressableAssetsUtility::DownloadAssetsWhenLabelExistsAsync(look.GetYearAssetsLabel());
}

Task<void> SceneTransitionManager::LoadResources(ID id) {
    // The bar counts what is finished: with 10 resources of which 3 are still loading, it gets 7.
    LoadProgressBarManager::Setup(resList_->maxLoading(),
                                  [list = resList_] { return list->maxLoading() - list->numLoading(); });
    resList_->Load();
    co_await Until([this] { return resList_->isComplete(); }).With(this);
    // The old scene is closed next, which must not be seen. So the fade has to be fully closed, or
    // not running at all. IsFadeRunning also makes sure that fade_ is there before it is used.
    co_await Until([this] { return !IsFadeRunning() || fade_->isWaiting(); }).With(this);
}

Task<void> SceneTransitionManager::CloseScene(ID id) {
    if (Scene* const scene = FindScene(currentSceneId_)) {
        // Put together before the scene is removed, because its name is not to be read after that.
        const std::string address = AddressOf(scene->name());
        World::current().RemoveScene(*scene);
        co_await NextFrame().With(this);
        Templates::current().Forget(address);  // and with it what only this scene has used
    }
    gameHooks.sceneClosed();
    GlobalTimer::InitEngineTime();
    // The new scene is not loaded before the bar has closed; without a bar this is true at once.
    co_await Until(&LoadingProgressBar::IsCompleted).With(this);
}

Task<void> SceneTransitionManager::OpenScene(ID id) {
    // Set before the load, so GetNowSceneID already names the new scene while that is still being
    // loaded.
    currentSceneId_ = id;
    const std::string_view name = Rododivi_Name_Type::ID_TO_SCENE(id);
    const Scene* const scene =
        name.empty() ? nullptr : co_await Templates::current().LoadScene(AddressOf(name));
    if (!scene) SetReady();  // there is no scene that could call this
    gameHooks.sceneOpened();
}

Task<void> SceneTransitionManager::AwaitReady(ID id) {
    co_await Until([this] { return !isWaitingAfterTransition_; }).With(this);
}

// In a window large pictures take longer than a frame: they are drawn behind the cover.
Task<void> SceneTransitionManager::AwaitPictures(ID id) {
    constexpr double PATIENCE = 0.5;  // in seconds; pictures that keep changing may never all be ready
    if (!Screen::isWatched()) co_return;
    // The frame awaited below counts towards the limit: begun at 20.0, the wait ends with the
    // first check at or after 20.5, even if pictures are still missing.
    const double end = World::current().clock().unscaledTime() + PATIENCE;
    co_await NextFrame().With(this);
    co_await Until([end] {
        return Screen::isComplete() || World::current().clock().unscaledTime() >= end;
    }).With(this);
}

Task<void> SceneTransitionManager::Uncover(ID id) {
    // This releases the fade's own wait, not the manager's. The fade then takes its tips away and
    // uncovers the screen, and isTransitioning_ stays set until that is over.
    if (fade_) fade_->SetReady();
    co_await Until([] { return !IsFadeRunning(); }).With(this);
    if (Scene* const scene = FindScene(currentSceneId_)) World::current().SetActiveScene(*scene);
}

}  // namespace PjSystem
