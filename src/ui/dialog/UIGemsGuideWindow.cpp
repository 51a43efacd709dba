/*
 * Registers the gems guide and its button as components.
 */
#include "ui/dialog/UIGemsGuideWindow.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIGemsGuideWindow)
REGISTER_COMPONENT(UIGemsGuideButton)

}  // namespace Kd521
