// Where the player chooses how much more a spin attacks or collects. So far there is nothing to choose.
#pragma once

#include "core/SceneObjectBase.h"

namespace Kd521 {

class UIScaleAttackSelectBox : public PjSystem::SceneObjectBase {
public:
    void UpdateButtonState() {}
};

class UIScaleCollectSelectBox : public PjSystem::SceneObjectBase {};

}  // namespace Kd521
