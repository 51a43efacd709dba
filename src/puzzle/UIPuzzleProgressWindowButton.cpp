#include "puzzle/UIPuzzleProgressWindowButton.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIPuzzleProgressWindowButton)

}  // namespace Kd521
