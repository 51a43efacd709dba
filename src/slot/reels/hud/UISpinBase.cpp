/*
 * Keeps a button, its label and its collider in step with one state value, which is stored in the
 * button. SetSpinButtonState stores a new value and switches the parts, while ShowState changes
 * look and text without storing anything itself, so a look can be forced and later rebuilt from
 * the stored value. The parts are looked up on first use; label and collider may be missing, but
 * the button is used without a check.
 */
#include "slot/reels/hud/UISpinBase.h"

#include "engine/FieldReader.h"
#include "ui/window/ControlManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UISpinBase)

void UISpinBase::OnStart() {
    if (!ControlManager::instance()) return;
    Init();
    // The controller may have switched this control on before its first frame.
    ShowMessage(GetButtonState() == SlotButtonState::ID::PRESSED ? idCanNotUse() : idCanUse());
    button()->AddToControlList();
}

// ---- Its state

void UISpinBase::SetSpinButtonState(SlotButtonState::ID state) {
    // An unchanged state skips look and message, but the value and the switches below are applied
    // again.
    if (state != GetButtonState()) ShowState(state);
    button()->set_spinBtuttonState(state);

    using enum SlotButtonState::ID;
    if (state == DONT_PUSH) button()->Disable(true);
    if (state == PRESSED) button()->SetStateToPush();
    if (state == NORMAL) button()->Enable();
    // DONT_PUSH, like any state other than these two, turns the collider off.
    if (boxCollider()) boxCollider()->SetEnabled(state == PRESSED || state == NORMAL);
}

void UISpinBase::UpdateButtonState() {
    // SetSpinButtonState does not redraw a state that is already stored, so after ForceDisable the
    // look must be shown here first.
    ShowState(GetButtonState());
    SetSpinButtonState(GetButtonState());
}

void UISpinBase::ForceDisable() {
    ShowState(SlotButtonState::ID::DONT_PUSH);
}

void UISpinBase::ShowState(SlotButtonState::ID state) {
    switch (state) {
        case SlotButtonState::ID::DONT_PUSH:
            button()->SetStateToProhibit(true, ButtonProhibitSource::ID::CONTROL_MANAGER);
            return ShowMessage(idCanUse());
        case SlotButtonState::ID::PRESSED:
            button()->SetStateToPush();
            return ShowMessage(idCanNotUse());
        case SlotButtonState::ID::NORMAL:
            button()->SetStateToNormal();
            return ShowMessage(idCanUse());
        default:
            return;
    }
}

void UISpinBase::ShowMessage(const std::string& id) {
    if (msgSetter()) msgSetter()->SetMessageToUILabel(id, MsgType::ID::MSG_TYPE_GAME);
}

// ---- Its parts

const Ref<ButtonSlot>& UISpinBase::button() {
    if (!button_) button_ = GetComponentInChildren<ButtonSlot>(true);
    return button_;
}
const Ref<MsgSetterForUILabel>& UISpinBase::msgSetter() {
    if (!msgSetter_) msgSetter_ = SafeGetComponentInChildren<MsgSetterForUILabel>(&object(), labelLocator());
    return msgSetter_;
}
const Ref<BoxCollider>& UISpinBase::boxCollider() {
    if (!boxCollider_) boxCollider_ = GetComponentInChildren<BoxCollider>(true);
    return boxCollider_;
}

}  // namespace Kd521
