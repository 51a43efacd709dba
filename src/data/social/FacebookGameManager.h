// What the game sets up with the social network before anybody logs in: for guests only the way to the master
// data, whose address the game server gives out. And what players post there.
#pragma once

#include "data/reward/CardDataParam.h"
#include "data/slot/WinLevel.h"
#include "data/social/FacebookRecords.h"

namespace engine {
struct HttpAnswer;
}

namespace Kd521 {

class GameResponseParam;

class FacebookGameManager {
public:
    using Action = std::function<void()>;

    // For guests. The second action runs when the network's library does not start.
    static void Init(Action onInitShareIconDomain, Action onFailureInit);
    // Asks for the address unless it is known. The action runs in any case;
    // `isShareIconDomainComplete` tells whether the address has come.
    static void InitShareIconDomain(Action onInitShareIconDomain);

    // --- posts for the player's friends to see: FacebookGameShares.cpp ---
    // The action runs once, when the player is done with the post, whether it was sent or not.
    static constexpr const char* FEED_DATA_KEY = "feedID";
    static constexpr const char* SHARE_IMAGE_DIR = "image/share/icon/";
    static constexpr const char* SHARE_IMAGE_BASE = "_shareImage_";
    static constexpr const char* BIG_WIN = "BigWin";
    static constexpr const char* MEGA_WIN = "MegaWin";
    static constexpr const char* EPIC_WIN = "EpicWin";

    // A post that is being written.
    struct ShareData {
        std::string feedDataID = {};
        std::string linkTitle = {};
        std::string linkDescription = {};
        std::string picture = {};       // an address
        std::string contributeID = {};  // the id of this very post
        std::string link = {};

        static ShareData Create(const std::string& feedID);  // as its row of the table has it
    };

    static void ShareGameStart(const std::string& feedID, const Action& action);
    static void ShareLoginBonus2X(const std::string& feedID, std::int64_t chips, const Action& action);
    static void ShareClearAchievement(const std::string& feedID, const std::string& achievement,
                                      const Action& action);
    static void ShareVipRankUp(const std::string& feedID, std::int32_t rank, const Action& action);
    static void ShareJackpot(const std::string& feedID, const std::string& machineName, std::int64_t chips,
                             const Action& action);
    static void ShareRankingFinish(const std::string& feedID, std::int32_t rank, std::int64_t score,
                                   const Action& action);
    static void ShareBigWin(const std::string& feedID, const std::string& slotID, std::int64_t chips,
                            WIN_LEVEL level, const Action& callback, bool hasSerialNumber);
    static void ShareGetCard(const CardDataParam& card, const Action& action);
    static void ShareBonusRoulette(std::int64_t outerChips, std::int64_t innerScale, double vipBonus,
                                   std::int64_t totalChips, const Action& action);

    static void Share(const std::string& title, const std::string& description, ShareData data,
                      const Action& action);
    static void Share(const ShareData& data, const Action& action) {
        Share(data.linkTitle, data.linkDescription, data, action);
    }
    static void Share(const std::string& feedID, const std::string& title, const std::string& description,
                      const std::string& picture, const std::string& contributeID, const std::string& link,
                      const Action& action);

    static std::string CommonReplaceLinkDescription(const std::string& feedID);
    static std::string CommonReplaceLinkTitle(const std::string& title, const std::string& feedID);
    static std::string GetBigWinImageName(const std::string& slotID, WIN_LEVEL level, bool hasSerialNumber);
    static std::string GetShareURL();
    static std::string GetProjectName();
    static std::string AddURLParam(const std::string& link, const std::string& picture,
                                   const std::string& title, const std::string& description);

    // --- which parts of the set-up have arrived; none of them is ever taken back ---
    static bool isSetupComplete() {
        return isBusinessTokenComplete() && isCurrencyComplete() && isAppInfoComplete() &&
               !shareIconDomain().empty();
    }
    static bool isBusinessTokenComplete() { return setUp_.isBusinessTokenComplete; }
    static bool isCurrencyComplete() { return setUp_.isCurrencyComplete; }
    static bool isAppInfoComplete() { return setUp_.isAppInfoComplete; }
    static bool isShareIconDomainComplete() { return setUp_.isShareIconDomainComplete; }

    // The addresses of shared pictures and of the master data; both end in a slash.
    static const std::string& shareIconDomain() { return setUp_.shareIconDomain; }
    static const std::string& domainRoot() { return setUp_.domainRoot; }
    // A file server that has not answered is not asked for a while, as each of many files would be waited for
    // anew. On a slow line, where other files still arrive, it does not count as silent.
    static bool isDomainSilent();
    static void OnDomainAnswer(const HttpAnswer& answer);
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
        double lastAnswer = 0;  // in seconds of real time
        double silentUntil = 0;
    };
    static SetUp setUp_;
};

}  // namespace Kd521
