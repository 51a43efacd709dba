#include "data/store/ShopDataManager.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(ShopDataManager)

}  // namespace Kd521
