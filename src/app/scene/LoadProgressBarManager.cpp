/*
 * Passes both calls to RestartProgressBar in the RESTART scene and to LoadingProgressBar in the
 * others. The scene is looked up on each call, so a change of scene after Setup also changes which
 * bar IsCompleted asks.
 */
#include "app/scene/LoadProgressBarManager.h"

#include "app/scene/SceneTransitionManager.h"

namespace Kd521 {
namespace {

bool IsRestartScene() {
    return SceneTransitionManager::GetNowSceneID() == Rododivi_Name_Type::ID::RESTART;
}

}  // namespace

void LoadProgressBarManager::Setup(std::int32_t max, std::function<std::int32_t()> count) {
    if (IsRestartScene())
        RestartProgressBar::Setup(max, std::move(count));
    else
        LoadingProgressBar::Setup(max, std::move(count));
}

bool LoadProgressBarManager::IsCompleted() {
    return IsRestartScene() ? RestartProgressBar::IsCompleted() : LoadingProgressBar::IsCompleted();
}

}  // namespace Kd521
