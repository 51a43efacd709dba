/*
 * Leads through a model's texts with two arrows. A click moves the model's index and then reports
 * it to the owner. Each frame the box shows the current text, and each arrow asks its condition
 * whether it may be clicked, so a change that the owner makes to the shared model shows without a
 * further call.
 */
#include "ui/widget/lists/UISelectBox.h"

#include "data/Work.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UISelectBoxButton)
REGISTER_COMPONENT(UISelectBox)

// ---- The arrows

void UISelectBoxButton::OnStart() {
    UICommonButton::OnStart();
    // A condition that was set before this start is kept.
    if (Work::instance() && !checkEnableButtonFunc_) checkEnableButtonFunc_ = DefaultConditionFunc;
}

void UISelectBoxButton::SetOnClickEvent(Callback<> action) {
    button()->SetDeleTriggerEvent(std::move(action));
}

void UISelectBoxButton::DisableClick(ButtonProhibitSource::ID source) {
    button()->SetStateToProhibit(true, source);
}
void UISelectBoxButton::EnableClick() {
    button()->SetStateToNormal();
}

void UISelectBoxButton::FrameUpdate() {
    if (!Work::instance() || !checkEnableButtonFunc_) return;
    // While the condition holds, a lock from another source stays; only this component's own is
    // lifted.
    const bool isFree =
        !button()->IsProhibited() || button()->prohibitSource() == ButtonProhibitSource::ID::COMPONENT;
    if (!checkEnableButtonFunc_())
        DisableClick(ButtonProhibitSource::ID::COMPONENT);
    else if (isFree)
        EnableClick();
}

// ---- The box

void UISelectBox::Init(std::shared_ptr<SelectBoxModel> model, OnStep onDecrease, OnStep onIncrease) {
    model_ = std::move(model);
    leftButton_->SetOnClickEvent({this, [onDecrease](UISelectBox& self) {
                                      self.Decrease();
                                      onDecrease(self.GetCurIndex());
                                  }});
    rightButton_->SetOnClickEvent({this, [onIncrease](UISelectBox& self) {
                                       self.Increase();
                                       onIncrease(self.GetCurIndex());
                                   }});
    // With two texts and index 0, the left arrow locks and the right one is free.
    leftButton_->SetCheckEnableEvent([this] { return CanDecrease(); });
    rightButton_->SetCheckEnableEvent([this] { return CanIncrease(); });
    // Starts `PartsUpdate`, which reads `model_` unchecked, so the model must not be null.
    UIPartsBase::Init();
}

void UISelectBox::PartsUpdate() {
    itemLabel_->SetText(model_->curSelectBoxDataParam().selectData());
}

void UISelectBox::DisableClick(ButtonProhibitSource::ID source) {
    leftButton_->DisableClick(source);
    rightButton_->DisableClick(source);
}

}  // namespace Kd521
