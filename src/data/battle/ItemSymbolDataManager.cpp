/*
 * Registers the manager as a component; its logic is in the header.
 */
#include "data/battle/ItemSymbolDataManager.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(ItemSymbolDataManager)

}  // namespace Kd521
