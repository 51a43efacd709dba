#include "mission/UIScaleMissionProgressWithGemEverySpinToggleButton.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIScaleMissionProgressWithGemEverySpinToggleButton)

}  // namespace Kd521
