/*
 * Offers two ways out: the guest button closes the window at once, while the other starts the
 * account synchronization with Close as its callback, so the window stays until that is called.
 */
#include "social/UIConnectToFacebookWindow.h"

#include "app/SystemMain.h"
#include "engine/FieldReader.h"
#include "social/AccountSynchronizeManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UIConnectToFacebookWindow)

void UIConnectToFacebookWindow::UpdateInit() {
    UICommonWindow::UpdateInit();
    facebookButton_->AddDeleTriggerEvent({this, &UIConnectToFacebookWindow::OnClickFacebookButton});
    guestButton_->AddDeleTriggerEvent({this, &UIConnectToFacebookWindow::Close});
}

void UIConnectToFacebookWindow::OnClickFacebookButton() {
    // An account that is no guest has nothing to link.
    if (SystemMain::IsGuestPlay())
        AccountSynchronizeManager::StartSynchronizeFlow({this, &UIConnectToFacebookWindow::Close});
    else
        Close();
}

}  // namespace Kd521
