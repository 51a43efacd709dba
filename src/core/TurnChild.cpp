/*
 * Registers TurnChild, whose per-frame work sits inline in its header.
 */
#include "core/TurnChild.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(TurnChild)

}  // namespace Kd521
