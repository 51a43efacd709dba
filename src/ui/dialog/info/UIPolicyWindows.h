// The announcements to which the player has to agree, and the buttons that lead to their full texts.
#pragma once

#include "ui/dialog/info/UIUpdateInfoWindow.h"
#include "ui/widget/buttons/UICommonButton.h"

namespace Kd521 {

// Closes when the server knows that the player has agreed, or the call has been given up.
class UIPrivacyPolicyWindow : public UIUpdateInfoWindow {
protected:
    void OnClickOK() override { AgreeAsync(); }
    virtual const char* type() const { return "PrivacyPolicy"; }

private:
    Task<void> AgreeAsync();
};

class UITermsOfServiceWindow : public UIPrivacyPolicyWindow {
protected:
    const char* type() const override { return "TermsOfService"; }
};

class UIPrivacyPolicyButton : public UICommonButton {
protected:
    void OnClickButton() override;
};

class UITermsOfServiceButton : public UICommonButton {
protected:
    void OnClickButton() override;
};

}  // namespace Kd521
