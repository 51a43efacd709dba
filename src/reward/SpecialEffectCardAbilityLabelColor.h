// In which colours a screen writes what the player's special cards do.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"
#include "engine/Geometry.h"

namespace Kd521 {

class SpecialEffectCardAbilityLabelColor : public SceneObjectBase {
public:
    const Color& activeLabelColor() const { return activeLabelColor_; }
    const Color& activeBorderColor() const { return activeBorderColor_; }

private:
    Color activeLabelColor_ = WHITE;
    Color activeBorderColor_ = BLACK;

    TEMPLATE_FIELDS(SpecialEffectCardAbilityLabelColor, activeLabelColor_, activeBorderColor_)
};

}  // namespace Kd521
