/*
 * Registers the manager that answers what extra spins cost.
 */
#include "data/slot/SpinsLeftExtensionDataManager.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(SpinsLeftExtensionDataManager)

}  // namespace Kd521
