// The place over the reels from which collected symbols fly to their counter.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"

namespace Kd521 {

// So far it only takes its place.
class CollectedSymbolHandler : public PjSystem::SceneObjectBase {
public:
    void Init(engine::Vec3 scale, engine::Vec3 position) {
        object().SetScale(scale);
        object().SetPosition(position);
    }

    TEMPLATE_FIELDS(CollectedSymbolHandler)
};

}  // namespace Kd521
