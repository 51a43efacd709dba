// A mission in the list from which the player chooses.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/ui/Sprite.h"

namespace Kd521 {

class UIMissionSelectContent : public PjSystem::SceneObjectBase {
public:
    const engine::Ref<engine::Sprite>& sprMsnIcon() const { return sprMsnIcon_; }

protected:
    engine::Ref<engine::Sprite> sprMsnIcon_;
};

}  // namespace Kd521
