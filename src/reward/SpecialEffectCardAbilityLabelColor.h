// In which colours a screen writes what the player's special cards do.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"
#include "engine/Geometry.h"

namespace Kd521 {

class SpecialEffectCardAbilityLabelColor : public PjSystem::SceneObjectBase {
public:
    const engine::Color& activeLabelColor() const { return activeLabelColor_; }
    const engine::Color& activeBorderColor() const { return activeBorderColor_; }

private:
    engine::Color activeLabelColor_ = engine::WHITE;
    engine::Color activeBorderColor_ = engine::BLACK;

    TEMPLATE_FIELDS(SpecialEffectCardAbilityLabelColor, activeLabelColor_, activeBorderColor_)
};

}  // namespace Kd521
