/*
 * Finds the button and the collider below this object when they are first asked for, and keeps
 * them. At the start both are registered with the ControlManager, if there is one and a collider
 * was found, and the animation "shine" is triggered.
 */
#include "lobby/UILobbyMapButtonBase.h"

#include "engine/FieldReader.h"
#include "ui/widget/motion/AnimatorExtension.h"
#include "ui/window/ControlManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UILobbyMapButtonBase)

const Ref<Button>& UILobbyMapButtonBase::uiButton() {
    if (!uiButton_) uiButton_ = GetComponentInChildren<Button>(true);
    return uiButton_;
}
const Ref<BoxCollider>& UILobbyMapButtonBase::boxCollider() {
    if (!boxCollider_) boxCollider_ = GetComponentInChildren<BoxCollider>(true);
    return boxCollider_;
}

void UILobbyMapButtonBase::OnStart() {
    if (const auto& control = ControlManager::instance(); control && boxCollider()) {
        control->AddButton(uiButton());
        control->AddBoxCollider(boxCollider());
    }
    if (const auto shown = GetComponentInChildren<Animator>(true)) EnableWithSetTrigger(shown, "shine");
}

void UILobbyMapButtonBase::OnRemove() {
    // Reads the field and not the getter, so that removal does not start a search; a collider that
    // was never found needs no removal.
    if (const auto& control = ControlManager::instance(); control && boxCollider_)
        control->RemoveBoxCollider(boxCollider_);
}

}  // namespace Kd521
