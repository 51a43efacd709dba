/*
 * Holds the steps that buttons selling play time for gems have in common: hooking up the click,
 * showing the offer, switching availability and asking for payment. A derived class supplies
 * OnClick and combines the rest. Confirm does not look at the balance, so CanPay has to be asked
 * before it.
 */
#include "slot/reels/hud/GemExtensionButton.h"

#include "core/CommonMessageID.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/store/WorkGem.h"
#include "store/UIChipStoreWindow.h"
#include "store/UIGemConfirmWindow.h"
#include "ui/widget/motion/AnimatorExtension.h"
#include "ui/window/ControlManager.h"

namespace Kd521 {

void GemExtensionButton::SetUp(const Ref<Button_Box>& button) {
    // OnClick is virtual, so the pointer to the base member still reaches the derived button's
    // version.
    button->AddDeleTriggerEvent({this, &GemExtensionButton::OnClick});
    EnableWithSetTrigger(GetAnimator(&button->object()), "shine");
    button->AddToControlList();
}

void GemExtensionButton::Show(const Ref<Label>& spinLabel, std::int64_t spins, const Ref<Label>& gemLabel,
                              std::int64_t gems) {
    spinLabel->SetText("+" + std::to_string(spins));
    gemLabel->SetText(std::to_string(gems));
}

// A button that is free already is left alone: it may be pressed just now, and keeps that look.
void GemExtensionButton::SetAvailable(const Ref<Button_Box>& button, bool isAvailable) {
    if (!isAvailable)
        button->Disable(true);
    else if (button->IsProhibited())
        button->SetStateToNormal();
    button->Shine(isAvailable);
}

// Without a ControlManager the button counts as not locked.
bool GemExtensionButton::IsLocked(const Ref<Button_Box>& button) {
    return ControlManager::instance() && ControlManager::instance()->IsDisabled(button);
}

bool GemExtensionButton::CanPay(std::int64_t gems) {
    if (Work::gem()->CanPay(gems)) return true;
    // The store is opened here already, so a caller that gets false has only to stop.
    UIGemStoreWindow::CreateUI(ShopSaleStatus::Unknown, {}, true);
    return false;
}

void GemExtensionButton::Confirm(std::int64_t gems, Callback<> onOK) {
    const auto& wallet = Work::gem();
    // The last number is what would remain after paying: 50 gems and a price of 20 show 30. The
    // purchase itself is left to onOK.
    UIGemConfirmWindow::CreateUI(MsgManager::GetText(CommonMessageID::ConfirmUseGem), wallet->displayNum(),
                                 wallet->TotalSubtractedBuffer() - gems, std::move(onOK));
}

}  // namespace Kd521
