#include "store/UIVipButton.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIVipButton)

}  // namespace Kd521
