/*
 * Switches the emission of all particle systems found on an object and below it, and switches it
 * off when an animator state is left.
 */
#include "ui/widget/motion/ParticleClose.h"

#include "engine/FieldReader.h"
#include "engine/motion/Animator.h"
#include "engine/motion/ParticleSystem.h"

namespace Kd521 {

REGISTER_COMPONENT(ParticleClose)

void ParticleClose::ParticleOpenOrClose(const ObjectRef& object, bool open) {
    for (const auto& system : SafeGetComponentsInChildren<ParticleSystem>(object)) system->SetEmission(open);
}

void ParticleClose::OnStateExit(Animator& animator) {
    ParticleOpenOrClose(&animator.object(), false);
}

}  // namespace Kd521
