// What the spin button and the toggles for automatic and fast spins share: a button, a text that says what it
// does next, and the state in which the slot's controller puts it.
#pragma once

#include "core/MsgSetterForUILabel.h"
#include "engine/ui/BoxCollider.h"
#include "slot/reels/hud/ButtonSlot.h"
#include "ui/window/UISlotButtonBase.h"

namespace Kd521 {

class UISpinBase : public UISlotButtonBase {
public:
    virtual void SetSpinButtonState(SlotButtonState::ID state);
    SlotButtonState::ID GetButtonState() { return button()->spinBtuttonState(); }
    SlotButtonState::ID spinBtuttonState() { return GetButtonState(); }
    Button::BUTTON_STATE GetBaseState() { return button()->state(); }

    // Locks the button, until `UpdateButtonState` brings it back as it was.
    void ForceDisable();
    using UISlotButtonBase::UpdateButtonState;
    void UpdateButtonState() override;

protected:
    virtual std::string labelLocator() const { return {}; }  // the object with its text
    virtual std::string idCanUse() const { return {}; }      // the message while it can start something
    virtual std::string idCanNotUse() const { return {}; }   // the message while it can stop that

    void OnStart() override;

    // Parts below its object, found when they are first needed.
    const Ref<ButtonSlot>& button();
    const Ref<MsgSetterForUILabel>& msgSetter();
    const Ref<BoxCollider>& boxCollider();

private:
    void ShowState(SlotButtonState::ID state);
    void ShowMessage(const std::string& id);

    Ref<ButtonSlot> button_;
    Ref<MsgSetterForUILabel> msgSetter_;
    Ref<BoxCollider> boxCollider_;
};

}  // namespace Kd521
