// Chips and gems in front of a window stand where the screen behind it has them: further left at a machine,
// which shows no face before them.
#pragma once

#include "core/SceneObjectBase.h"

namespace Kd521 {

class UIHeaderCounters : public SceneObjectBase {
protected:
    void OnCreate() override;
};

}  // namespace Kd521
