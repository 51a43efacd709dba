#include "puzzle/SimplePuzzleBoardGenerator.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(SimplePuzzleBoardGenerator)

}  // namespace Kd521
