// Pages outside the game, opened by the device.
#pragma once

#include <string>

#include "core/Names.h"

namespace Kd521 {

class ExternalLink {
public:
    // A web address, or a page of the game server such as "/game/fans".
    static void OpenURL(const std::string& url);
};

// The pages that the game knows. Where they are, the source file says.
class AppLink {
public:
    static void OpenStorePage() { OpenAndroidGooglePlayPage(); }
    static void OpenAndroidGooglePlayPage();
    static void OpenIOSAppStorePage();
    static void OpenSupportPage();  // its address names the player
    static void OpenPrivacyPolicyPage();
    static void OpenTermsOfServicePage();
    static void OpenFAQPage();
    static void OpenCopyrightPage();
    static void OpenFanPage();
};

}  // namespace Kd521
