/*
 * Keeps track of how far the set-up with the social network has come and logs the time or failure
 * of each step. The question for the share domain goes to the game server; its answer fills setUp_
 * with addresses and keys before the waiting action runs. The same state holds the times by which
 * a file server is judged silent. Login steps report here but are driven from elsewhere.
 */
#include "data/social/FacebookGameManager.h"

#include "core/MsgText.h"
#include "data/social/FacebookManager.h"
#include "engine/World.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"
#include "net/LaunchLogs.h"

namespace Kd521 {

namespace {

constexpr const char* GET_FAILED = "GET FAILED!";

std::string Now() {
    return DateTime(TimeUtil::utcTicks()).ToString();
}

FacebookAPIInitLogParam SocialTimes() {
    return LaunchLogs::loginLogParam().facebookAPI();
}
NanoTermLogParam DomainTime() {
    return LaunchLogs::loginLogParam().gameMain().shareIconDomain();
}

}  // namespace

FacebookGameManager::SetUp FacebookGameManager::setUp_;

void FacebookGameManager::Init(Action onInitShareIconDomain, Action onFailureInit) {
    FacebookManager::Init([=](bool isReady) {
        if (isReady)
            InitShareIconDomain(onInitShareIconDomain);
        else if (onFailureInit)
            onFailureInit();
    });
}

void FacebookGameManager::InitShareIconDomain(Action onInitShareIconDomain) {
    const auto finish = [onInitShareIconDomain] {
        if (onInitShareIconDomain) onInitShareIconDomain();
    };
    // A known domain is not asked for again, so its logged start time stays as it was.
    if (setUp_.isShareIconDomainComplete) return finish();
    DomainTime().set_start(TimeUtil::utcTicks());
    GameConnectionManager::GetShareIconDomain([finish](GameResponseParam answer) {
        OnGetShareIconDomain(answer);
        finish();
    });
}

void FacebookGameManager::OnGetShareIconDomain(const GameResponseParam& answer) {
    const auto icon = answer.result<FacebookShareIcon>();
    // A failure leaves setUp_ untouched, so the next InitShareIconDomain asks the server anew.
    if (!icon) return DomainTime().set_message(GET_FAILED);

    DomainTime().set_end(TimeUtil::utcTicks());
    setUp_.shareIconDomain = icon.domain();
    setUp_.appSecret = icon.appSecret();
    setUp_.clientToken = icon.clientToken();
    // The root is the same address without its folder: "host/facebookData/" gives "host/".
    setUp_.domainRoot = MsgText::Replace(icon.domain(), "facebookData/", "");
    // Silence was measured against the address used so far and must not block the new one.
    setUp_.lastAnswer = setUp_.silentUntil = 0;
    setUp_.isShareIconDomainComplete = true;
}

bool FacebookGameManager::isDomainSilent() {
    return World::current().clock().unscaledTime() < setUp_.silentUntil;
}

void FacebookGameManager::OnDomainAnswer(const HttpAnswer& answer) {
    constexpr double PAUSE = 60;
    const double now = World::current().clock().unscaledTime();
    // Whatever arrives before the time limit counts as a sign of life, even an error. If the last
    // one came at second 100, a time-out starts the pause only from 100 + TimeOutSeconds on; at
    // second 200 it would last until 260. An earlier time-out changes nothing.
    if (!answer.isTimeUp)
        setUp_.lastAnswer = now;
    else if (now - setUp_.lastAnswer >= NetworkConnection::TimeOutSeconds)
        setUp_.silentUntil = now + PAUSE;
}

void FacebookGameManager::OnLogin(bool isLoggedIn) {
    NanoTermLogParam loginTime = SocialTimes().loginTime();
    if (isLoggedIn)
        loginTime.set_end(TimeUtil::utcTicks());
    else
        loginTime.set_message(GET_FAILED);
}

void FacebookGameManager::OnGetBusinessToken(const std::string& token) {
    SocialTimes().set_businessTokenGetTime(token.empty() ? GET_FAILED : Now());
    if (!token.empty()) setUp_.isBusinessTokenComplete = true;
}

// The step is done even without a currency: prices are in dollars then, and nobody would ask again.
void FacebookGameManager::OnGetCurrency(const FacebookCurrency& currency) {
    const bool hasFailed = currency && currency.user_currency().empty();
    SocialTimes().set_currencyGetTime(hasFailed ? GET_FAILED : Now());
    setUp_.isCurrencyComplete = true;
}

void FacebookGameManager::OnGetAppInfo(bool hasLink) {
    // Without a link the flag is left as it is, so an earlier success is kept.
    SocialTimes().set_appInfoGetTime(hasLink ? Now() : GET_FAILED);
    if (hasLink) setUp_.isAppInfoComplete = true;
}

}  // namespace Kd521
