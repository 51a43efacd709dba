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

Task<void> UIPrivacyPolicyWindow::AgreeAsync() {
    InvalidButton();
    UIWaitForOrderWindow::CreateUI();
    co_await AsyncNetworkManager::SendRequestsAsync(
        {NewObject<ApiSendPrivacyPolicyLogRequest>(type(), nullptr),
         NewObject<ApiMarkAsReadUpdateInfoRequest>(infoParam_.id())});
    UIWaitForOrderWindow::CloseUI();
    Close();  // also when the server was given up: it asks again another time
}

void UIPrivacyPolicyButton::OnClickButton() {
    AppLink::OpenPrivacyPolicyPage();
}
void UITermsOfServiceButton::OnClickButton() {
    AppLink::OpenTermsOfServicePage();
}

}  // namespace Kd521
