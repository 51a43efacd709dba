/*
 * Registers the manager of boss pictures as an engine component.
 */
#include "data/battle/BossImageDataManager.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(BossImageDataManager)

}  // namespace Kd521
