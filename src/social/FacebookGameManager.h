// What the game sets up with the social network before anybody logs in: for guests only the way to the master data, whose
// address the game server gives out.
#pragma once

#include "net/GameResponseParam.h"
#include "social/FacebookRecords.h"

namespace Kd521 {

class FacebookGameManager {
public:
    using Action = std::function<void()>;

    // For guests. Without the network's library there is no start.
    static void Init(Action onInitShareIconDomain, Action onFailureInit);
    // Asks for the address unless it is known. The action runs whatever comes of it: what is missing, `is...Complete` tells.
    static void InitShareIconDomain(Action onInitShareIconDomain);

    // --- what has arrived; nothing of it is ever taken back ---
    static bool isSetupComplete() {
        return isBusinessTokenComplete_ && isCurrencyComplete_ && isAppInfoComplete_ && !shareIconDomain_.empty();
    }
    static bool isBusinessTokenComplete() { return isBusinessTokenComplete_; }
    static bool isCurrencyComplete() { return isCurrencyComplete_; }
    static bool isAppInfoComplete() { return isAppInfoComplete_; }
    static bool isShareIconDomainComplete() { return isShareIconDomainComplete_; }

    static const std::string& shareIconDomain() { return shareIconDomain_; }  // of shared pictures
    static const std::string& domainRoot() { return domainRoot_; }            // of the master data; ends in a slash
    static const std::string& appSecret() { return appSecret_; }              // these two never leave the memory
    static const std::string& clientToken() { return clientToken_; }

    // --- the steps of a social login, as whoever goes through them reports them ---
    static void OnLogin(bool isLoggedIn);
    static void OnGetBusinessToken(const std::string& token);
    static void OnGetCurrency(const FacebookCurrency& currency);
    static void OnGetAppInfo(bool hasLink);
    static void OnGetShareIconDomain(const GameResponseParam& answer);

private:
    inline static bool isBusinessTokenComplete_ = false;
    inline static bool isCurrencyComplete_ = false;
    inline static bool isAppInfoComplete_ = false;
    inline static bool isShareIconDomainComplete_ = false;
    inline static std::string shareIconDomain_;
    inline static std::string domainRoot_;
    inline static std::string appSecret_;
    inline static std::string clientToken_;
};

}  // namespace Kd521
