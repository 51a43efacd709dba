// Leads from the first scene to the running game, and back to it after a restart.
#pragma once

#include "core/SingletonSceneObject.h"
#include "engine/Wait.h"

namespace Kd384 {

// Logs nobody in yet: the game runs as soon as it is there.
class GameMain : public SingletonSceneObject<GameMain> {
public:
    static bool IsRun() { return static_cast<bool>(instance()); }
    // To be awaited; ends with a cancellation when the component's object has gone.
    static auto WaitUntilRunStep(const Component& cancelOnDestroy) {
        return Until(&GameMain::IsRun).With(&cancelOnDestroy.object());
    }
    static void Restart() {}  // called by the restart scene
};

}  // namespace Kd384
