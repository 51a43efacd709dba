#include "battle/CollectedSymbolHandler.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(CollectedSymbolHandler)

}  // namespace Kd521
