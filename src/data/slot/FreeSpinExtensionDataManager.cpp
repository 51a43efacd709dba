/*
 * Registers the component that holds the prices of further free spins.
 */
#include "data/slot/FreeSpinExtensionDataManager.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(FreeSpinExtensionDataManager)

}  // namespace Kd521
