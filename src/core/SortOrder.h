// Components that keep things in their place among all that is drawn.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/ui/Panel.h"

namespace Kd521 {

// Whoever else moves the particles: they go back each frame.
class ForceSetParticleSortingOrder : public PjSystem::SceneObjectBase {
protected:
    void Reset() override { particle = GetComponent<engine::ParticleSystem>(); }
    void OnStart() override { FrameUpdate(); }
    void FrameUpdate() override {
        if (particle) particle->SetSortingOrder(sortingOrder);
    }

private:
    engine::Ref<engine::ParticleSystem> particle;
    std::int32_t sortingOrder = 0;

    TEMPLATE_FIELDS(ForceSetParticleSortingOrder, particle, sortingOrder)
};

// Moves all panels below its object together.
class SortOrderAdcuster : public PjSystem::SceneObjectBase {
public:
    void AddSortOrder(std::int32_t offset) {
        for (const auto& panel : panels_) panel->SetSortingOrder(panel->sortingOrder() + offset);
    }

protected:
    void Reset() override;

private:
    engine::RefList<engine::Panel> panels_;

    TEMPLATE_FIELDS(SortOrderAdcuster, panels_)
};

}  // namespace Kd521
