/*
 * Simulates, on top of the normal run, the real time that game time left out, for the particle
 * systems found at creation.
 */
#include "ui/widget/motion/UnpauseParticleSystem.h"

#include "engine/FieldReader.h"
#include "engine/World.h"

namespace Kd384varn {

REGISTER_COMPONENT(UnpauseParticleSystem)

void UnpauseParticleSystem::OnCreate() {
    particleSystem_ = object().GetComponentsInChildren<ParticleSystem>(true);
}

void UnpauseParticleSystem::FrameUpdate() {
    const Clock& clock = World::current().clock();
    // At half speed a real frame of 0.02 s leaves 0.01 s to add.
    const double missing = clock.unscaledDeltaTime() - clock.deltaTime();
    if (missing <= 0) return;
    for (const auto& system : particleSystem_) {
        if (system && system->object().active()) system->Simulate(missing);
    }
}

}  // namespace Kd384varn
