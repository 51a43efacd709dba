// Switches on that every spin costs a gem and counts more for the mission.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"
#include "mission/ScaleMissionProgressWithGemEverySpinSwitch.h"

namespace Kd521 {

// Does something once there are missions.
class UIScaleMissionProgressWithGemEverySpinToggleButton : public PjSystem::SceneObjectBase {
public:
    void Init(ScaleMissionProgressWithGemEverySpinSwitch& gemSwitch) {}
    void DisableClick() {}
    void UnDisableClick() {}

    TEMPLATE_FIELDS(UIScaleMissionProgressWithGemEverySpinToggleButton)
};

}  // namespace Kd521
