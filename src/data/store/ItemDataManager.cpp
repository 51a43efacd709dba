#include "data/store/ItemDataManager.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(ItemDataManager)

}  // namespace Kd521
