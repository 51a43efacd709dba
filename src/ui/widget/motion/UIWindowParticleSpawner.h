// Puts particle effects into the window whose panel is on the same object, behind or in front of the window's
// widgets.
#pragma once

#include "ui/widget/motion/ParticleEffectManager.h"

namespace Kd521 {

struct SceneObjectVsParticleTypePair {
    Ref<SceneObject> ParentObject;
    ParticleType ParticleEffectType = ParticleType::TwinkleBottomUp;
    bool IsForeground = false;
    Vec3 LocalPosition{0};

    friend void VisitObjects(SceneObjectVsParticleTypePair& pair, const ObjectVisitor& visitor) {
        VisitObjects(pair.ParentObject, visitor);
    }
    TEMPLATE_FIELDS(SceneObjectVsParticleTypePair, ParentObject, ParticleEffectType, IsForeground,
                    LocalPosition)
};

class UIWindowParticleSpawner : public SceneObjectBase {
protected:
    void OnStart() override;

private:
    void CreateEffects(std::int32_t order) const;

    Traced<std::vector<SceneObjectVsParticleTypePair>> PairList;

    TEMPLATE_FIELDS(UIWindowParticleSpawner, PairList)
};

}  // namespace Kd521
