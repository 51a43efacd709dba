// The link that has opened the game, or brought it back last. Its query names a gift, "?itemID=", or a post
// that a player has shared, "?feedID=".
#pragma once

#include <string>

#include "core/Names.h"
#include "data/gift/GiftLink.h"

namespace Kd521 {

class UrlSchemeReceiver {
public:
    // Asks the device for the link. Nothing else changes the values below, which are empty without a link.
    static void UpdateUrl();

    static bool OpenFromUrlScheme() { return link_.isOpen; }
    static const std::string& OpenUrl() { return link_.url; }
    static const std::string& SpecificPart() { return link_.specificPart; }  // what follows "//"
    static bool IsGift() { return SpecificPart().contains(GIFT_KEY); }
    static bool IsFeed() { return SpecificPart().contains(FEED_KEY); }
    static const std::string& ItemId() { return link_.itemId; }
    static const std::string& FeedId() { return link_.feedId; }
    static const std::string& ID() { return link_.id; }  // of the gift or the post

    // The request that redeems the link; only the flag is set when the link names neither gift nor post.
    static GetGiftLinkItemParam CreateParam(bool isGiftBox);

private:
    static constexpr std::string_view GIFT_KEY = "?itemID=";
    static constexpr std::string_view FEED_KEY = "?feedID=";

    struct Link {
        bool isOpen = false;
        std::string url = {};
        std::string specificPart = {};
        std::string itemId = {};
        std::string feedId = {};
        std::string id = {};
    };
    static Link link_;
};

}  // namespace Kd521
