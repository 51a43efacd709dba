// Makes the particle effects that windows use, each from its template:
//
//     ParticleEffectManager::instance()->CreateParticleForWidget(
//         ParticleType::Fireworks001, &object(), 122, Vec3(0), SortingLayerName::Window, true, true);
#pragma once

#include <string_view>

#include "core/EditableProp.h"
#include "core/SceneObjects.h"
#include "core/SingletonSceneObject.h"
#include "engine/Enum.h"
#include "engine/Fields.h"

namespace Kd521 {

ENUM(ParticleType, TwinkleBottomUp, TwinkleWindow, TwinkleWindowBigger, TwinkleWindleMiddle, Fireworks001,
     Fireworks002)

using ParticleSettingDictionary = EnumObjectPairDictionary<ParticleType, SceneObject>;

class ParticleEffectSettingDictionary {
public:
    const Kd521::ParticleSettingDictionary& ParticleSettingDictionary() const {
        return particlePairDictionary;
    }
    ObjectRef GetParticleTemplate(ParticleType type) const;  // none for one that is not listed

private:
    Kd521::ParticleSettingDictionary particlePairDictionary;

    TEMPLATE_FIELDS(ParticleEffectSettingDictionary, particlePairDictionary)
};

class ParticleEffectManager : public SingletonSceneObject<ParticleEffectManager> {
public:
    // The effect, or none for a type without a template. `depth` is its sorting order.
    ObjectRef CreateParticleForWidget(ParticleType particleType, const ObjectRef& spawnParent,
                                      std::int32_t depth, Vec3 localPosition, std::string_view sortingLayer,
                                      bool ignoreTimeScale, bool destroyAfterPlay) const;

private:
    ParticleEffectSettingDictionary ParticleEffectSetting;

    TEMPLATE_FIELDS(ParticleEffectManager, ParticleEffectSetting)
};

}  // namespace Kd521
