// Lets a guest link the account with the social network.
#pragma once

#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UIConnectToFacebookWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "ConnectToFacebookLobby";

    static void CreateUI(const Callback<>& onClose = {}) {
        UICommonWindow::CreateUI<UIConnectToFacebookWindow>(WINDOW_NAME, {}, onClose);
    }

protected:
    void UpdateInit() override;

private:
    void OnClickFacebookButton();

    Ref<Button> facebookButton_;
    Ref<Button> guestButton_;

    TEMPLATE_FIELDS(UIConnectToFacebookWindow, facebookButton_, guestButton_)
};

}  // namespace Kd521
