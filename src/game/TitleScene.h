// The title: it ends the little game, and loads the lobby while the player looks at it.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/Task.h"

namespace Kd384 {

class TitleScene : public SceneObjectBase {
protected:
    void OnCreate() override { SetupTitleSceneAsync(); }

private:
    static constexpr std::int32_t delaySecondsAfterMiniGameEnd = 1000;  // in milliseconds

    Task<void> SetupTitleSceneAsync();
};

}  // namespace Kd384
