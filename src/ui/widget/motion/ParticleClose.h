// Ends the particles of an animator's object when the animator leaves the state that has this behaviour.
#pragma once

#include "core/SceneObjects.h"
#include "engine/motion/StateBehaviour.h"

namespace Kd521 {

class ParticleClose : public StateBehaviour {
public:
    // Whether systems on and below the object send out new particles. Those in the air live on.
    static void ParticleOpenOrClose(const ObjectRef& object, bool open);

    void OnStateExit(Animator& animator) override;
};

}  // namespace Kd521
