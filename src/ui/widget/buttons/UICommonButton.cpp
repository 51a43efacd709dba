/*
 * Finds a button on or below an object, connects its clicks to a virtual method, and builds
 * ready-made buttons from templates. `OnStart` makes the connection, so a subclass that overrides
 * it has to call the base to receive clicks. The green variants only choose a template path and
 * leave the rest to `CreateButton`.
 */
#include "ui/widget/buttons/UICommonButton.h"

#include "app/resource/ResourceLoader.h"
#include "engine/FieldReader.h"
#include "ui/widget/motion/AnimatorExtension.h"
#include "ui/window/ControlManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UICommonButton)
REGISTER_COMPONENT(ButtonShine)

const Ref<Button>& UICommonButton::button() {
    if (!button_) button_ = GetComponentInChildren<Button>(true);
    return button_;
}

void UICommonButton::OnStart() {
    // Calling `button()` here also fills `button_`, which the lines below use directly. Without a
    // control manager the click is not connected either.
    if (!button() || !ControlManager::instance()) return;
    if (registerToControlManager_) ControlManager::instance()->AddButton(button_);
    button_->AddDeleTriggerEvent({this, &UICommonButton::OnClickButton});
}

void ButtonShine::OnStart() {
    if (const auto animator = GetComponent<Animator>()) animator->SetBool("shine", true);
}

Ref<Button_2D> ButtonUtil::CreateButton(const ObjectRef& t, const std::string& message,
                                        const std::string& path, Callback<> onClick, Callback<> callback) {
    const ObjectRef object = ResourceLoader::CreateSceneObject(BASE_PATH + path, t);
    const auto button = SafeGetComponentInChildren<Button_2D>(object, true);
    if (!button) return nullptr;
    button->SetDeleTemproaryTriggerEvent(std::move(onClick));
    button->AddDeleTriggerEvent(std::move(callback));
    button->Shine(true);
    button->Text(message);
    button->AddToControlList();
    return button;
}

Ref<Button_2D> ButtonUtil::CreateButtonGreen400x75(const ObjectRef& t, const std::string& message,
                                                   Callback<> onClick, Callback<> callback) {
    return CreateButton(t, message, BUTTON_GREEN400x75_PATH, std::move(onClick), std::move(callback));
}
Ref<Button_2D> ButtonUtil::CreateButtonGreen250x75(const ObjectRef& t, const std::string& message,
                                                   Callback<> onClick, Callback<> callback) {
    return CreateButton(t, message, BUTTON_GREEN250x75_PATH, std::move(onClick), std::move(callback));
}

Ref<Button_2D> ButtonUtil::CreateShareButton(const ObjectRef& t, bool isActive, const std::string& text,
                                             Callback<> onClick, Callback<> callback) {
    // A null parent ends here; in the other methods it goes on to the resource loader.
    if (!t) return nullptr;
    const auto button = CreateButtonGreen400x75(t, text, std::move(onClick), std::move(callback));
    // Comes after the set-up, so a share button that starts hidden has its text and callbacks
    // already and only needs to be activated.
    if (button) button->object().SetActive(isActive);
    return button;
}

}  // namespace Kd521
