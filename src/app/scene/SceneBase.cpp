#include "app/scene/SceneBase.h"

#include "app/scene/SceneTransitionManager.h"
#include "engine/FieldReader.h"

namespace Kd384 {

REGISTER_COMPONENT(SceneBase)
REGISTER_COMPONENT(SubSceneBase)

// A scene whose set-up fails is shown as far as it came: otherwise the loading screen would stay for ever.
void SceneBase::SetUp() {
    try {
        UpdateInit();
    } catch (const std::exception& error) {
        LogError(fmt::format("{} cannot be set up: {}", object().name(), error.what()));
        step_.set_step(STEP::NOP);
        SceneTransitionManager::SetReady();
    }
}

}  // namespace Kd384
