/*
 * Follows the sorting order of the panel on its own object and has the particle manager create the
 * listed effects relative to it; without a panel nothing is created.
 */
#include "ui/widget/motion/UIWindowParticleSpawner.h"

#include "core/SortingLayerName.h"
#include "engine/FieldReader.h"
#include "engine/Reactive.h"
#include "engine/ui/Panel.h"

namespace Kd521 {

REGISTER_COMPONENT(UIWindowParticleSpawner)

void UIWindowParticleSpawner::OnStart() {
    const auto panel = GetComponent<Panel>();
    if (!panel) return;
    Watch(*this, [panel] { return panel->sortingOrder(); }).Subscribe([this](std::int32_t order) {
        CreateEffects(order);
    });
}

void UIWindowParticleSpawner::CreateEffects(std::int32_t order) const {
    const auto& manager = ParticleEffectManager::instance();
    for (const auto& pair : PairList) {
        if (!manager || !pair.ParentObject) continue;
        // In a panel of order 10 a background effect gets 10 and a foreground one 12.
        manager->CreateParticleForWidget(pair.ParticleEffectType, pair.ParentObject,
                                         order + (pair.IsForeground ? 2 : 0), pair.LocalPosition,
                                         SortingLayerName::Window, true, false);
    }
}

}  // namespace Kd521
