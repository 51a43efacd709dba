/*
 * Answers what the lobby asks about the stage played last on a map and about the gifts it
 * announces. The gift lists are filtered copies of the stored one, so changing a result leaves the
 * store as it was, while clearing a type edits the store itself.
 */
#include "data/lobby/WorkSceneLobby.h"

#include "core/Numbers.h"

namespace Kd521 {

std::optional<std::string> WorkSceneLobby::GetLastPlayedStageID(const std::string& mapID) const {
    const auto found = lastPlayedStageIDDic_.find(mapID);
    return found == lastPlayedStageIDDic_.end() ? std::nullopt : std::optional(found->second);
}

// ---- Gifts

std::int32_t WorkSceneLobby::giftCount() const {
    constexpr std::int32_t MOST = 999;
    // A stored 1200 is shown as 999 and a stored -3 as 0; the stored count itself stays unchanged.
    return std::clamp(giftCount_, 0, MOST);
}

WorkSceneLobby::GiftList WorkSceneLobby::GiftsThat(
    const std::function<bool(const ReceivedGiftParam&)>& holds) const {
    GiftList gifts;
    for (const ReceivedGiftParam& gift : specialGifts()) {
        if (holds(gift)) gifts.push_back(gift);
    }
    return gifts;
}

WorkSceneLobby::GiftList WorkSceneLobby::shareGifts() const {
    using Sender = UserMessageSenderType::ID;
    return GiftsThat([](const ReceivedGiftParam& gift) {
        const Sender sender = gift.senderType();
        return sender == Sender::FEED || sender == Sender::ADMIN || sender == Sender::FEED_RETURN;
    });
}
WorkSceneLobby::GiftList WorkSceneLobby::rankingGifts() const {
    return GiftsThat(&ReceivedGiftParam::IsRankingGift);
}

bool WorkSceneLobby::HasNoItem(const GiftList& gifts) {
    // An empty list also gives true, so the callers in the header report true once the gifts are
    // known and none is of their kind.
    return std::ranges::all_of(gifts, [](const ReceivedGiftParam& gift) { return gift.itemID().empty(); });
}

std::int32_t WorkSceneLobby::GetRankingIDForResult() const {
    std::int32_t latest = -1;
    for (const ReceivedGiftParam& gift : rankingGifts()) {
        std::int32_t id = -1;
        // Senders that don't parse as a number are skipped: "7", "abc" and "12" give 12.
        if (ParseInteger(gift.sender(), id) == Parsed::Ok) latest = std::max(latest, id);
    }
    return latest;
}

void WorkSceneLobby::ClearSpecialGift(UserMessageSenderType::ID type) {
    // Unknown gifts stay unknown here and don't become an empty list, a difference on which the
    // isOnlyError checks rely.
    if (specialGifts_)
        std::erase_if(*specialGifts_, [&](const auto& gift) { return gift.senderType() == type; });
}

}  // namespace Kd521
