// Lets the particle systems on and below its object run in real time while game time is slowed or stands
// still.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/motion/ParticleSystem.h"

namespace Kd384varn {

class UnpauseParticleSystem : public SceneObjectBase {
protected:
    void OnCreate() override;
    void FrameUpdate() override;

private:
    RefList<ParticleSystem> particleSystem_;
};

}  // namespace Kd384varn
