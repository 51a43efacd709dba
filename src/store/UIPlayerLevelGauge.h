// The player's level in the header. So far without a gauge for what is missing to the next one.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"
#include "engine/ui/Label.h"

namespace Kd521 {

class UIPlayerLevelGauge : public PjSystem::SceneObjectBase {
protected:
    void FrameUpdate() override;

private:
    engine::Ref<engine::Label> levelLabel;

    TEMPLATE_FIELDS(UIPlayerLevelGauge, levelLabel)
};

}  // namespace Kd521
