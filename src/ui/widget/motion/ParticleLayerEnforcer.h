// Not used by the game so far. Keeps the particle system on its object on one sorting layer and order,
// whatever others set.
#pragma once

#include <string>

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"
#include "engine/ui/Drawable.h"

namespace Kestrune {

class ParticleLayerEnforcer : public SceneObjectBase {
protected:
    void OnCreate() override;

private:
    void Enforce(Drawable& renderer) const;

    std::string TargetLayerName;          // empty: any layer
    std::int32_t TargetSortingOrder = 0;  // 0: any order

    TEMPLATE_FIELDS(ParticleLayerEnforcer, TargetLayerName, TargetSortingOrder)
};

}  // namespace Kestrune
