/*
 * Holds the stack of input layers and switches them by locking or unlocking the buttons and
 * colliders in them. Adding, removing and switching work on the topmost layer alone, and do
 * nothing when there is none. Each PushLayer needs its PopLayer, which enables the layer below
 * again.
 */
#include "ui/window/ControlManager.h"

#include "core/SceneObjects.h"

namespace Kd384varn {

void ControlManager::ControlLayer::SetEnabled(bool enabled) {
    disabled_ = !enabled;
    // Goes over a copy, so that the set may change while its buttons are switched.
    for (const auto& button : std::set(buttons_)) {
        if (button) enabled ? button->Enable() : button->Disable(true);
    }
    for (const auto& collider : boxColliders_) {
        if (collider) collider->SetEnabled(enabled);
    }
}

// ---- Layers

void ControlManager::PushLayer() {
    // Must come before the new layer is added, or the new one would be disabled in place of the
    // old. Adding can also move the layers in memory, so a pointer from topLayer() must not be
    // kept across it.
    DisableTopLayer();
    layerStack_.emplace_back();
}

void ControlManager::PopLayer() {
    if (layerStack_.empty()) return LogError("there is no input layer to take away");
    // The buttons of the removed layer keep the state they have; only those of the layer below are
    // switched.
    layerStack_.pop_back();
    EnableTopLayer();
}

void ControlManager::DisableTopLayer() {
    if (topLayer()) topLayer()->Disable();
}

void ControlManager::EnableTopLayer() {
    if (topLayer()) topLayer()->Enable();
}

void ControlManager::RemoveAllUIInTopLayer() {
    // The layer itself stays on the stack, empty and no longer marked as disabled.
    if (topLayer()) topLayer()->RemoveAllUIInTopLayer();
}

// ---- What is in the layers

void ControlManager::AddButton(const Ref<Button>& button) {
    if (!topLayer() || !button) return;
    // A button in a window reacts with the window. In a layer the next window above would lock it for good.
    if (button->object().tag() != BUTTON_TAG && button->board()) return;
    topLayer()->AddButton(button);
}

void ControlManager::AddButton(std::string_view tag, const Ref<Button>& button) {
    if (button && button->object().tag() == tag) AddButton(button);
}

void ControlManager::RemoveButton(const Ref<Button>& button) {
    if (topLayer()) topLayer()->RemoveButton(button);
}

void ControlManager::AddBoxCollider(const Ref<BoxCollider>& collider) {
    if (topLayer() && collider) topLayer()->AddBoxCollider(collider);
}

void ControlManager::RemoveBoxCollider(const Ref<BoxCollider>& collider) {
    if (topLayer()) topLayer()->RemoveBoxCollider(collider);
}

void ControlManager::FindObjWithTag() {
    FindButtonWithTag();
    FindBoxColliderWithTag();
}

void ControlManager::FindButtonWithTag() {
    // Can be repeated: a layer holds its buttons in a set, so one that is already there is not
    // added twice.
    for (const auto& button : FindComponentsByTag<Button>(BUTTON_TAG)) AddButton(button);
}

void ControlManager::FindBoxColliderWithTag() {
    for (const auto& collider : FindComponentsByTag<BoxCollider>(BOX_COLLIDER_TAG)) AddBoxCollider(collider);
}

bool ControlManager::Contains(const Ref<Button>& button) const {
    return std::ranges::any_of(layerStack_,
                               [&](const ControlLayer& layer) { return layer.Contains(button); });
}

bool ControlManager::IsDisabled(const Ref<Button>& button) {
    // Contains comes first because it proves that there is a layer, so topLayer() is not null
    // after it. With two layers, a button that is only in the lower one counts as disabled.
    return Contains(button) && (!topLayer()->Contains(button) || topLayer()->disabled());
}

}  // namespace Kd384varn
