/*
 * Builds a particle effect by copying the template listed for its type, then sets its place, its
 * drawing order, its end and its timing on the copy. The template itself stays unchanged.
 */
#include "ui/widget/motion/ParticleEffectManager.h"

#include "engine/FieldReader.h"
#include "engine/motion/ParticleSystem.h"
#include "ui/widget/motion/UnpauseParticleSystem.h"

namespace Kd521 {

REGISTER_COMPONENT(ParticleEffectManager)

ObjectRef ParticleEffectSettingDictionary::GetParticleTemplate(ParticleType type) const {
    const auto found = particlePairDictionary.find(type);
    return found == particlePairDictionary.end() ? nullptr : found->second;
}

ObjectRef ParticleEffectManager::CreateParticleForWidget(ParticleType particleType,
                                                         const ObjectRef& spawnParent, std::int32_t depth,
                                                         Vec3 localPosition, std::string_view sortingLayer,
                                                         bool ignoreTimeScale, bool destroyAfterPlay) const {
    const ObjectRef form = ParticleEffectSetting.GetParticleTemplate(particleType);
    // Also turns away a template that has its particle system only on a child: the code for
    // destroyAfterPlay uses the one on the root without a check.
    if (!SafeGetComponent<ParticleSystem>(form)) return nullptr;
    const ObjectRef effect = World::current().Copy(*form, spawnParent.get(), World::Placing::KeepLocal);
    effect->SetPosition(localPosition);
    for (const auto& system : effect->GetComponentsInChildren<ParticleSystem>(true)) {
        system->SetSortingOrder(depth);
        system->SetSortingLayer(std::string(sortingLayer));
    }
    // A looping system would not finish, so the loop has to go for the destruction to come about.
    // Only the root system is changed; those below keep their own loop setting.
    if (destroyAfterPlay) {
        const auto system = effect->GetComponent<ParticleSystem>();
        system->SetLoop(false);
        system->SetDestroysWhenDone(true);
    }
    // The flag can only switch this component off. A template without it plays the same either
    // way.
    const auto unpause = effect->GetComponent<UnpauseParticleSystem>();
    if (unpause && !ignoreTimeScale) unpause->SetEnabled(false);
    return effect;
}

}  // namespace Kd521
