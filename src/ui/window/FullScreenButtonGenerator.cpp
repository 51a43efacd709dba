/*
 * Copies the generator's button template under the given root and returns the Button found in the
 * copy. The result is null when root, generator or template is missing, and also when the copy
 * holds no Button.
 */
#include "ui/window/FullScreenButtonGenerator.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(FullScreenButtonGenerator)

Ref<Button> FullScreenButtonGenerator::CreateFullScreenButton(const ObjectRef& root, Callback<> onClick) {
    if (!root || !instance() || !instance()->fullScreenButton) return nullptr;
    const ObjectRef copy = ShowCopy(*instance()->fullScreenButton, root);
    const auto button = copy->GetComponentInChildren<Button>(true);
    if (button && onClick) button->SetDeleTemproaryTriggerEvent(std::move(onClick));
    return button;
}

}  // namespace Kd521
