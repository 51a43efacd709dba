// The place over the reels from which collected symbols fly to their counter, when they are worth no item.
#pragma once

#include <utility>
#include <vector>

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "engine/Fields.h"
#include "engine/Task.h"
#include "engine/ui/Sprite.h"

namespace Kd521 {

class SlotSymbolExtendParam;

class CollectedSymbolHandler : public SceneObjectBase {
public:
    using CollectedSymbols = std::vector<std::pair<Vec3, SlotSymbolExtendParam>>;  // with their places

    void Init(Vec3 size, Vec3 position);

    virtual void MoveSymbols();
    // Replaces the symbols that still fly.
    virtual void CreateCollectedSymbols(const CollectedSymbols& symbols);

protected:
    void FrameUpdate() override;

private:
    struct Flying {
        Ref<Sprite> sprite;
        Vec2 size;      // of its picture
        Vec3 velocity;  // for each second

        friend void VisitObjects(Flying& flying, const ObjectVisitor& visitor) {
            VisitObjects(flying.sprite, visitor);
        }
    };

    Task<void> InitAtlasAsync();
    void SetSize(const Flying& flying, float share) const;
    void RemoveSymbols();

    ObjectRef moveEndLocator;  // where they fly to
    Ref<Sprite> collectedSymbolForm;
    float effectDuration_ = 1;  // seconds
    Traced<std::vector<Flying>> symbols_;
    bool canMoveSymbol_ = false;
    float animTime_ = 0;
    Vec3 scale_{1, 1, 1};

    TEMPLATE_FIELDS(CollectedSymbolHandler, moveEndLocator, collectedSymbolForm, effectDuration_)
};

}  // namespace Kd521
