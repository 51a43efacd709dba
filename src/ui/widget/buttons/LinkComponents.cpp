/*
 * Registers both components and, when the switcher is created, activates one list of scene objects
 * and deactivates the other according to the platform.
 */
#include "ui/widget/buttons/LinkComponents.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIAppStoreButton)
REGISTER_COMPONENT(SceneObjectPlatformSwitcher)

void SceneObjectPlatformSwitcher::OnCreate() {
    static_assert(IsWebGL() || IsMobile(), "Unknown Platform Detected");
    for (const auto& object : WebGLSceneObjects) object->SetActive(IsWebGL());
    for (const auto& object : MobileSceneObjects) object->SetActive(IsMobile());
}

}  // namespace Kd521
