#include "app/scene/SceneBase.h"

#include "engine/FieldReader.h"

namespace Kd384 {

REGISTER_COMPONENT(SceneBase)
REGISTER_COMPONENT(SubSceneBase)

}  // namespace Kd384
