// Components that keep things in their place among all that is drawn.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/ui/Panel.h"

namespace Kd521 {

// Sets the sorting order of the particles anew in each frame, whoever else changes it.
class ForceSetParticleSortingOrder : public SceneObjectBase {
protected:
    void Reset() override { particle = GetComponent<ParticleSystem>(); }
    void OnStart() override { FrameUpdate(); }
    void FrameUpdate() override {
        if (particle) particle->SetSortingOrder(sortingOrder);
    }

private:
    Ref<ParticleSystem> particle;
    std::int32_t sortingOrder = 0;

    TEMPLATE_FIELDS(ForceSetParticleSortingOrder, particle, sortingOrder)
};

// Draws the particles of its object in front of the panels among which they stand. When they have a queue of
// 3000 or more already, as is usual, they go 100 further.
class ChangeRenderQueue : public SceneObjectBase {
protected:
    void FrameUpdate() override {
        const auto drawable = GetComponent<Drawable>();
        if (drawable) drawable->SetRenderQueue(renderQueue_ + (drawable->renderQueue() < 3000 ? 0 : 100));
    }

private:
    std::int32_t renderQueue_ = 3200;

    TEMPLATE_FIELDS(ChangeRenderQueue, renderQueue_)
};

// Moves all panels below its object together.
class SortOrderAdcuster : public SceneObjectBase {
public:
    void AddSortOrder(std::int32_t offset) {
        for (const auto& panel : panels_) panel->SetSortingOrder(panel->sortingOrder() + offset);
    }

protected:
    void Reset() override;

private:
    RefList<Panel> panels_;

    TEMPLATE_FIELDS(SortOrderAdcuster, panels_)
};

}  // namespace Kd521
