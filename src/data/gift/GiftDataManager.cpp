/*
 * Registers the manager of the gift table as a component.
 */
#include "data/gift/GiftDataManager.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(GiftDataManager)

}  // namespace Kd521
