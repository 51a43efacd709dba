/*
 * Prepares a change of scene and hands it to SceneTransitionManager. ReqNextScene notes the new
 * scene, unloads the files of a game scene that drops out of listRecentRododiviScene_, clears the
 * input, and passes on the addresses that GetResList gathers. Old files are thus given up before
 * the new ones are asked for.
 */
#include "app/scene/GameSceneTransition.h"

#include "app/resource/FileListManager.h"
#include "app/resource/ResourceManager.h"
#include "app/scene/SceneTransitionManager.h"
#include "core/KeyInput.h"
#include "core/MouseInput.h"
#include "data/GlobalValueManager.h"
#include "data/PreloadDataManager.h"
#include "data/SoundDataManager.h"
#include "data/Work.h"
#include "data/gift/WorkGift.h"
#include "net/GameHooks.h"

namespace Kd384 {

std::string GameSceneTransition::nowSceneName() {
    return SceneTransitionManager::GetNowSceneName();
}
void GameSceneTransition::SetReady() {
    SceneTransitionManager::SetReady();
}
bool GameSceneTransition::isFadeRunning() {
    return SceneTransitionManager::IsFadeRunning();
}

void GameSceneTransition::ReqNextScene(ID id, std::optional<bool> isWait, bool isStopBGM) {
    // The change under way still waits for what would be unloaded here.
    if (SceneTransitionManager::IsRun()) return;
    if (GlobalValueManager::instance()) GlobalValueManager::instance()->set_rododiviID(id);

    auto& recent = listRecentRododiviScene_;
    if (IsRododiviScene(id)) {
        // With A remembered, entering B makes the list B, A. That is one more than
        // RECENT_RODODIVI_SCENE_NUM, so A is unloaded and erased. Entering B again, or a scene
        // that is no game scene, leaves list and files as they are.
        if (std::ranges::find(recent, id) == recent.end()) recent.insert(recent.begin(), id);
        while (recent.size() > RECENT_RODODIVI_SCENE_NUM) {
            UnLoadRododiviRes(recent[1]);
            recent.erase(recent.begin() + 1);
        }
    }
    gameHooks.sceneAsked();
    if (Work::gift()) Work::gift()->InitChangedCallback();
    KeyInput::Clear();
    MouseInput::Clear();
    SceneTransitionManager::ReqNextScene(id, isWait.value_or(id != ID::TITLE), isStopBGM,
                                         GetResList(id, false));
}

void GameSceneTransition::UnLoadRododiviRes(ID id) {
    // The addresses come from the file list, not from what was really loaded; UnLoad passes over
    // those that it does not find.
    const auto urls = FileListManager::CreateSceneFileListFromTotalList(Rododivi_Name_Type::ID_TO_FILE(id));
    std::ranges::for_each(urls, &ResourceManager::UnLoad);
}

std::vector<std::string> GameSceneTransition::GetResList(ID id, bool isForceDefault) {
    const std::string file(Rododivi_Name_Type::ID_TO_FILE(id));
    std::vector<std::string> urls;
    const auto add = [&](const std::vector<std::string>& more) {
        urls.insert(urls.end(), more.begin(), more.end());
    };
    for (const std::string& name : {file, std::string(CasinoSceneName)}) {
        add(SoundDataManager::CreateSceneFileList(name));
    }
    // Other scenes get only the sound lists, unless the caller forces the default files.
    if (isForceDefault || id == ID::LOBBY || IsRododiviScene(id)) {
        for (const std::string& name : {file, std::string(CasinoSceneName)}) {
            add(FileListManager::CreateSceneFileListFromTotalList(name));
        }
    }
    // What is listed for manual loading is taken out again, so the change of scene is not given it
    // to load.
    for (const std::string& path : PreloadDataManager::GetManualLoadPathList(file)) {
        if (const auto found = std::ranges::find(urls, path); found != urls.end()) urls.erase(found);
    }
    return urls;
}

}  // namespace Kd384
