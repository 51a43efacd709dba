/*
 * Registers the flag table as a component; its methods are inline.
 */
#include "data/player/FlagDataManager.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(FlagDataManager)

}  // namespace Kd521
