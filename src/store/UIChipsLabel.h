// The player's chips and gems in the header of every screen.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/ui/Label.h"

namespace Kd521 {

class UIChipsLabel : public PjSystem::SceneObjectBase {
protected:
    void FrameUpdate() override;

    TEMPLATE_FIELDS(UIChipsLabel)
};

class UIGemsLabel : public PjSystem::SceneObjectBase {
protected:
    void FrameUpdate() override;

    TEMPLATE_FIELDS(UIGemsLabel)
};

}  // namespace Kd521
