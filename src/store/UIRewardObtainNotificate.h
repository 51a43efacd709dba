// Says for a moment that something has been obtained.
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "engine/Fields.h"
#include "engine/Task.h"

namespace Kd521 {

class UIRewardObtainNotificate : public SceneObjectBase {
public:
    Task<void> PlayObtainEffect(float delay);  // after so many seconds of game time

private:
    ObjectRef labelForm_, locator_;

    TEMPLATE_FIELDS(UIRewardObtainNotificate, labelForm_, locator_)
};

}  // namespace Kd521
