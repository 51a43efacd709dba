#include "data/mission/HowToPlayDataManager.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(HowToPlayDataManager)

}  // namespace Kd521
