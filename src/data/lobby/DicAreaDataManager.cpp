#include "data/lobby/DicAreaDataManager.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(DicAreaDataManager)

}  // namespace Kd521
