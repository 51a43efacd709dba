// Every restart leads through this scene. Here a guest can choose the account anew.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"
#include "engine/Task.h"

namespace Kd521 {

class RestartScene : public SceneObjectBase {
protected:
    void OnCreate() override { RunAsync(); }

private:
    Task<void> RunAsync();

    Ref<SceneObject> connectToFacebookRoot_;  // with the account window

    TEMPLATE_FIELDS(RestartScene, connectToFacebookRoot_)
};

}  // namespace Kd521
