// The place over the reels from which collected symbols fly to their counter.
#pragma once

#include <utility>
#include <vector>

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"

namespace Kd521 {

class SlotSymbolExtendParam;

// Not open yet: it takes its place, but nothing flies.
class CollectedSymbolHandler : public PjSystem::SceneObjectBase {
public:
    using CollectedSymbols =
        std::vector<std::pair<engine::Vec3, SlotSymbolExtendParam>>;  // with their places

    void Init(engine::Vec3 size, engine::Vec3 position) {
        object().SetScale(size);
        object().SetPosition(position);
    }

    virtual void MoveSymbols() {}
    // In place of those that still fly.
    virtual void CreateCollectedSymbols(const CollectedSymbols& symbols) {}

private:
    engine::Ref<engine::SceneObject> moveEndLocator;  // where they fly to

    TEMPLATE_FIELDS(CollectedSymbolHandler, moveEndLocator)
};

}  // namespace Kd521
