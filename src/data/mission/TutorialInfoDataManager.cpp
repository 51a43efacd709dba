/*
 * Registers the manager of the tutorial windows as a component.
 */
#include "data/mission/TutorialInfoDataManager.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(TutorialInfoDataManager)

}  // namespace Kd521
