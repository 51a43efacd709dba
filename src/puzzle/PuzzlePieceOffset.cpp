/*
 * Registers the component that carries a piece's offset, a template field.
 */
#include "puzzle/PuzzlePieceOffset.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(PuzzlePieceOffset)

}  // namespace Kd521
