#include "ui/dialog/info/UIPolicyWindows.h"

#include "app/link/ExternalLink.h"
#include "engine/FieldReader.h"
#include "net/AsyncNetworkManager.h"
#include "net/LogApiRequests.h"
#include "ui/dialog/UIWaitForOrderWindow.h"

namespace Kd521 {

REGISTER_COMPONENT(UIPrivacyPolicyWindow)
REGISTER_COMPONENT(UITermsOfServiceWindow)
REGISTER_COMPONENT(UIPrivacyPolicyButton)
REGISTER_COMPONENT(UITermsOfServiceButton)

// Whoever taps twice must not agree to the next text, too, which opens in the same place.
Task<void> UIPrivacyPolicyWindow::AgreeAsync() {
    constexpr double DOUBLE_TAP = 0.5;  // seconds
    TimedWait pause = RealSeconds(DOUBLE_TAP);
    pause.Begin();
    InvalidButton();
    UIWaitForOrderWindow::CreateUI();
    co_await AsyncNetworkManager::SendRequestsAsync(
        {NewObject<ApiSendPrivacyPolicyLogRequest>(type(), nullptr),
         NewObject<ApiMarkAsReadUpdateInfoRequest>(infoParam_.id())});
    UIWaitForOrderWindow::CloseUI();
    co_await Until([&] { return pause.Holds(); }).With(this);
    Close();  // also without an answer: the window then comes again another time
}

void UIPrivacyPolicyButton::OnClickButton() {
    AppLink::OpenPrivacyPolicyPage();
}
void UITermsOfServiceButton::OnClickButton() {
    AppLink::OpenTermsOfServicePage();
}

}  // namespace Kd521
