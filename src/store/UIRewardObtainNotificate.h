// Says for a moment that something has been obtained.
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "engine/Fields.h"

namespace Kd521 {

// Not open yet: it says nothing.
class UIRewardObtainNotificate : public PjSystem::SceneObjectBase {
public:
    void PlayObtainEffect(float delay) {}  // after so many seconds

private:
    ObjectRef labelForm_, locator_;

    TEMPLATE_FIELDS(UIRewardObtainNotificate, labelForm_, locator_)
};

}  // namespace Kd521
