/*
 * Registers the manager of boss rows as an engine component.
 */
#include "data/battle/BossDataManager.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(BossDataManager)

}  // namespace Kd521
