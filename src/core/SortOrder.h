// Components that keep things in their place among all that is drawn.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/ui/Panel.h"

namespace Kd521 {

// Whoever else moves the particles: they go back each frame.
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

// Brings the particles of its object before the panels among which they stand. Those that are drawn with the
// transparent things already, from 3000 up, go a little further.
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
