/*
 * Builds the addresses of the game's pages and hands them to the device's browser. Each page
 * method of AppLink ends in ExternalLink::OpenURL, which puts the game server in front of a path
 * and passes other addresses on as they are. The store page can also be reached through a hook,
 * which is filled in here.
 */
#include "app/link/ExternalLink.h"

#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/player/WorkUserInfo.h"
#include "engine/Game.h"
#include "engine/device/WebBrowser.h"
#include "net/GameHooks.h"
#include "net/GameNetConfig.h"

namespace Kd521 {
namespace {

// Settings of a build. Only the fan page exists so far: the other addresses lead nowhere.
constexpr const char* ANDROID_STORE = "https://play.example/store/apps/details?id=$$_NAME_$$";
constexpr const char* ANDROID_PACKAGE = "questslots.client";
constexpr const char* IOS_STORE = "https://apps.example/app/id$$_NAME_$$?mt=8";
constexpr const char* IOS_APP = "100000001";
constexpr std::string_view GAME_SITE = "https://questslots.example/";
constexpr std::string_view COMPANY_SITE = "https://company.example/";
constexpr const char* FAN_PAGE = "/game/fans";

// Adds no slash of its own, so the site has to end with one and the path must not begin with one.
std::string PageOf(std::string_view site, std::string_view path) {
    return fmt::format("{}{}", site, path);
}

}  // namespace

ANSWER_HOOKS(Links) {
    gameHooks.openStorePage = &AppLink::OpenStorePage;
}

void ExternalLink::OpenURL(const std::string& url) {
    // The first character decides: "/game/fans" gets the server in front, an address that begins
    // with "https" is left alone.
    const bool isOfGameServer = url.starts_with('/');
    Game::current().devices().browser->Open(isOfGameServer ? GameNetConfig::server() + url : url);
}

void AppLink::OpenAndroidGooglePlayPage() {
    ExternalLink::OpenURL(MsgManager::ReplaceName(ANDROID_STORE, ANDROID_PACKAGE));
}
void AppLink::OpenIOSAppStorePage() {
    ExternalLink::OpenURL(MsgManager::ReplaceName(IOS_STORE, IOS_APP));
}

void AppLink::OpenSupportPage() {
    // Without user info the ID stays empty and the page is opened all the same. Only the ID is
    // escaped, as escaping the whole address would change its slashes and question mark too.
    const std::string user = Work::userInfo() ? Work::userInfo()->searchID() : "";
    ExternalLink::OpenURL(PageOf(GAME_SITE, "support/?userId=") + UrlEscape(user));
}

void AppLink::OpenPrivacyPolicyPage() {
    ExternalLink::OpenURL(PageOf(COMPANY_SITE, "policy/privacy/"));
}
void AppLink::OpenTermsOfServicePage() {
    ExternalLink::OpenURL(PageOf(COMPANY_SITE, "policy/terms/"));
}
void AppLink::OpenFAQPage() {
    ExternalLink::OpenURL(PageOf(GAME_SITE, "support/faq/"));
}
void AppLink::OpenCopyrightPage() {
    ExternalLink::OpenURL(PageOf(GAME_SITE, "copyright/"));
}
void AppLink::OpenFanPage() {
    ExternalLink::OpenURL(FAN_PAGE);
}

}  // namespace Kd521
