// The place over the reels from which collected symbols fly to their counter, when they are worth no item.
#pragma once

#include <utility>
#include <vector>

#include "core/SceneObjects.h"
#include "engine/Fields.h"
#include "engine/Task.h"
#include "engine/ui/Sprite.h"

namespace Kd521 {

class SlotSymbolExtendParam;

class CollectedSymbolHandler : public PjSystem::SceneObjectBase {
public:
    using CollectedSymbols =
        std::vector<std::pair<engine::Vec3, SlotSymbolExtendParam>>;  // with their places

    void Init(engine::Vec3 size, engine::Vec3 position);

    virtual void MoveSymbols();
    // In place of those that still fly.
    virtual void CreateCollectedSymbols(const CollectedSymbols& symbols);

protected:
    void FrameUpdate() override;

private:
    struct Flying {
        engine::Ref<engine::Sprite> sprite;
        engine::Vec2 size;      // of its picture
        engine::Vec3 velocity;  // for each second

        friend void VisitObjects(Flying& flying, const engine::ObjectVisitor& visitor) {
            VisitObjects(flying.sprite, visitor);
        }
    };

    engine::Task<void> InitAtlasAsync();
    void SetSize(const Flying& flying, float share) const;
    void RemoveSymbols();

    ObjectRef moveEndLocator;  // where they fly to
    engine::Ref<engine::Sprite> collectedSymbolForm;
    float effectDuration_ = 1;  // seconds
    engine::Traced<std::vector<Flying>> symbols_;
    bool canMoveSymbol_ = false;
    float animTime_ = 0;
    engine::Vec3 scale_{1, 1, 1};

    TEMPLATE_FIELDS(CollectedSymbolHandler, moveEndLocator, collectedSymbolForm, effectDuration_)
};

}  // namespace Kd521
