/*
 * Registers the manager of the level table as a component.
 */
#include "data/store/PlayerLevelDataManager.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(PlayerLevelDataManager)

}  // namespace Kd521
