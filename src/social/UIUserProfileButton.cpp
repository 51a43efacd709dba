#include "social/UIUserProfileButton.h"

#include "engine/FieldReader.h"
#include "ui/window/ControlManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UIUserProfileButton)

void UIUserProfileButton::RegisterButton() {
    const auto& control = Kd384varn::ControlManager::instance();
    if (!button() || !control) return;
    control->AddButton(button());
    if (const auto collider = button()->object().GetComponent<engine::BoxCollider>()) control->AddBoxCollider(collider);
}

}  // namespace Kd521
