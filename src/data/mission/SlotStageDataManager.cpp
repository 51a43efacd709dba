#include "data/mission/SlotStageDataManager.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(SlotStageDataManager)

}  // namespace Kd521
