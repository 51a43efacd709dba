#include "battle/UIScaleSelectBoxes.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIScaleAttackSelectBox)
REGISTER_COMPONENT(UIScaleCollectSelectBox)

}  // namespace Kd521
