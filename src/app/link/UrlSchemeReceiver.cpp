/*
 * Takes the device's link apart and builds the request that redeems it. UpdateUrl replaces the
 * stored parts as a whole, and CreateParam works from what the last UpdateUrl has stored.
 */
#include "app/link/UrlSchemeReceiver.h"

#include "engine/Game.h"

namespace Kd521 {
namespace {

// What follows the last separator; the whole text when there is none.
std::string LastPiece(std::string_view text, std::string_view separator) {
    const auto at = text.rfind(separator);
    return std::string(at == text.npos ? text : text.substr(at + separator.size()));
}

}  // namespace

UrlSchemeReceiver::Link UrlSchemeReceiver::link_;

void UrlSchemeReceiver::UpdateUrl() {
    LogInfo("URL UPDATED");
    const std::string& url = Game::current().link();
    // Without a colon, find gives npos, npos + 1 wraps to 0, and the whole text is kept.
    const std::string specific = url.substr(std::min(url.size(), url.find(':') + 1));
    // A missing key leaves the whole text in its field, so ask IsGift or IsFeed before using
    // ItemId or FeedId.
    link_ = {.isOpen = !specific.empty(),
             .url = url,
             .specificPart = LastPiece(specific, "//"),
             .itemId = LastPiece(specific, GIFT_KEY),
             .feedId = LastPiece(specific, FEED_KEY),
             .id = LastPiece(specific, "ID=")};
}

GetGiftLinkItemParam UrlSchemeReceiver::CreateParam(bool isGiftBox) {
    GetGiftLinkItemParam param;
    if (IsGift())
        param.set_itemID(ItemId());
    else if (IsFeed())
        param.set_feedID(FeedId());
    param.set_isGiftBox(isGiftBox);
    return param;
}

}  // namespace Kd521
