// What the game sets up with the social network before anybody logs in: for guests only the way to the master
// data, whose address the game server gives out.
#pragma once

#include "data/slot/WinLevel.h"
#include "data/social/FacebookRecords.h"
#include "net/GameResponseParam.h"

namespace Kd521 {

class FacebookGameManager {
public:
    using Action = std::function<void()>;

    // For guests. Without the network's library there is no start.
    static void Init(Action onInitShareIconDomain, Action onFailureInit);
    // Asks for the address unless it is known. The action runs whatever comes of it: what is missing,
    // `is...Complete` tells.
    static void InitShareIconDomain(Action onInitShareIconDomain);

    // Posts a win for the player's friends to see; the callback runs when the player is through with it. Nothing is posted
    // yet.
    static void ShareBigWin(const std::string& feedID, const std::string& slotID, std::int64_t chips, WIN_LEVEL level,
                            const Action& callback, bool hasSerialNumber) {
        callback();
    }

    // The same for a spin of the bonus roulette.
    static void ShareBonusRoulette(std::int64_t outerChips, std::int64_t innerScale, std::int64_t vipBonus,
                                   std::int64_t totalChips, const Action& callback) {
        callback();
    }

    // --- what has arrived; nothing of it is ever taken back ---
    static bool isSetupComplete() {
        return isBusinessTokenComplete() && isCurrencyComplete() && isAppInfoComplete() &&
               !shareIconDomain().empty();
    }
    static bool isBusinessTokenComplete() { return setUp_.isBusinessTokenComplete; }
    static bool isCurrencyComplete() { return setUp_.isCurrencyComplete; }
    static bool isAppInfoComplete() { return setUp_.isAppInfoComplete; }
    static bool isShareIconDomainComplete() { return setUp_.isShareIconDomainComplete; }

    // Of shared pictures, and of the master data; both end in a slash.
    static const std::string& shareIconDomain() { return setUp_.shareIconDomain; }
    static const std::string& domainRoot() { return setUp_.domainRoot; }
    // These two never leave the memory.
    static const std::string& appSecret() { return setUp_.appSecret; }
    static const std::string& clientToken() { return setUp_.clientToken; }

    // --- the steps of a social login, as whoever goes through them reports them ---
    static void OnLogin(bool isLoggedIn);
    static void OnGetBusinessToken(const std::string& token);
    static void OnGetCurrency(const FacebookCurrency& currency);
    static void OnGetAppInfo(bool hasLink);
    static void OnGetShareIconDomain(const GameResponseParam& answer);

private:
    friend class FacebookManager;

    struct SetUp {
        bool isBusinessTokenComplete = false;
        bool isCurrencyComplete = false;
        bool isAppInfoComplete = false;
        bool isShareIconDomainComplete = false;
        std::string shareIconDomain = {};
        std::string domainRoot = {};
        std::string appSecret = {};
        std::string clientToken = {};
    };
    static SetUp setUp_;
};

}  // namespace Kd521
