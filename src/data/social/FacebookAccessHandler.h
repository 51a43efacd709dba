// Posts as an older set-up of the social network wrote them: their links lead to the game's page there. Nothing of the
// game sets it up any more.
#pragma once

#include "data/social/FacebookGameManager.h"

namespace Kd521 {

class FacebookAccessHandler {
public:
    struct ShareData {
        std::string feedDataID = {};
        std::string linkName = {};
        std::string linkDescription = {};
        std::string picture = {};       // an address
        std::string contributeID = {};  // of this very post
        std::string link = {};

        static ShareData Create(const std::string& feedID) {
            const auto post = FacebookGameManager::ShareData::Create(feedID);
            const std::string link =
                fmt::format("{}?{}={}", FacebookManager::appLink(), FacebookGameManager::FEED_DATA_KEY, post.contributeID);
            return {feedID, post.linkTitle, post.linkDescription, post.picture, post.contributeID, link};
        }
    };

    static bool isSetupComplete() {
        return isBusinessTokenComplete && isCurrencyComplete && isAppInfoComplete && !shareIconDomain_.empty();
    }
    static void ShareBigWin(const std::string&, std::int64_t, const std::function<void()>&) {}

    inline static bool isBusinessTokenComplete = false;
    inline static bool isCurrencyComplete = false;
    inline static bool isAppInfoComplete = false;
    inline static std::string shareIconDomain_ = {};
};

}  // namespace Kd521
