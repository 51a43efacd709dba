#include "data/event/StageEventClientConfigDataManager.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(StageEventClientConfigDataManager)

}  // namespace Kd521
