// Where the player chooses how much more a spin attacks or collects.
#pragma once

#include "engine/Fields.h"
#include "ui/window/Button.h"

namespace Kd521 {

// Not open yet: there is nothing to choose.
class UIScaleAttackSelectBox : public SceneObjectBase {
public:
    void UpdateButtonState() {}
    void DisableClick(ButtonProhibitSource::ID source) {}

    TEMPLATE_FIELDS(UIScaleAttackSelectBox)
};

class UIScaleCollectSelectBox : public SceneObjectBase {
public:
    void DisableClick(ButtonProhibitSource::ID source) {}

    TEMPLATE_FIELDS(UIScaleCollectSelectBox)
};

}  // namespace Kd521
