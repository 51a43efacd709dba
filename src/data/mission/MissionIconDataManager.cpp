#include "data/mission/MissionIconDataManager.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(MissionIconDataManager)

}  // namespace Kd521
