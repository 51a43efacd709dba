/*
 * Writes the wanted sorting layer and order to a renderer again in each frame, so that values set
 * elsewhere do not last.
 */
#include "ui/widget/motion/ParticleLayerEnforcer.h"

#include "engine/FieldReader.h"
#include "engine/Reactive.h"

namespace Kestrune {

REGISTER_COMPONENT(ParticleLayerEnforcer)

void ParticleLayerEnforcer::OnCreate() {
    const auto renderer = GetComponent<Drawable>();
    // The renderer is looked up once; without one at creation nothing is watched.
    if (renderer) WatchEachFrame(*this, [this, renderer] { Enforce(*renderer); });
}

void ParticleLayerEnforcer::Enforce(Drawable& renderer) const {
    if (!TargetLayerName.empty()) renderer.SetSortingLayer(TargetLayerName);
    if (TargetSortingOrder != 0) renderer.SetSortingOrder(TargetSortingOrder);
}

}  // namespace Kestrune
