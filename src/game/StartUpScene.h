// The first scene: while the player is logged in behind the fade screen, there is a little game to play.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/Task.h"

namespace Kd384 {

class StartUpScene : public SceneObjectBase {
protected:
    void OnCreate() override { StartUpAsync(); }

private:
    Task<void> StartUpAsync();
};

}  // namespace Kd384
