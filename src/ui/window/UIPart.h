// The base of buttons, number labels and the like.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"
#include "engine/motion/Animator.h"

namespace Kd384varn {

class UIPart : public PjSystem::SceneObjectBase {
public:
    // On its own object; none when there is none.
    const engine::Ref<engine::Animator>& animator() {
        if (!animator_) animator_ = GetComponent<engine::Animator>();
        return animator_;
    }

private:
    engine::Ref<engine::Animator> animator_;

    TEMPLATE_FIELDS(UIPart)
};

}  // namespace Kd384varn
