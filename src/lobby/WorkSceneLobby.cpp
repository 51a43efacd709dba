/*
 * Notes the map and the kind of lobby the player goes to and requests the matching scene, and
 * picks the ranking gifts out of the special ones.
 */
#include "lobby/WorkSceneLobby.h"

#include "app/scene/GameSceneTransition.h"

namespace Kd521 {

void WorkSceneLobby::ChangeMapAsync(const std::string& lobbyMapID, LobbyType nextLobbyType,
                                    Rododivi_Name_Type::ID nextSceneID) {
    // Noted before the request, so that the next scene finds the new map and kind.
    lobbyMapID_ = lobbyMapID;
    currentLobbyType_ = nextLobbyType;
    Kd384::GameSceneTransition::ReqNextScene(nextSceneID, std::nullopt, false);
}

void WorkSceneLobby::ChangeLobbyType(const std::string& lobbyMapID, LobbyType type) {
    using enum Rododivi_Name_Type::ID;
    switch (type) {
        case LobbyType::MainLobby:
            return ChangeMapAsync("NORMAL", type, LOBBY);
        case LobbyType::QuestLobby:
            return ChangeMapAsync("NORMAL", type, LOBBY_QUEST);
        case LobbyType::EventLobby:
            return ChangeMapAsync(lobbyMapID, type, LOBBY_EVENT);
        // Other kinds, such as Unknown, leave the map as it is and request no scene.
        default:
            return;
    }
}

std::vector<ReceivedGiftParam> WorkSceneLobby::rankingGifts() const {
    auto gifts = specialGifts_;
    std::erase_if(gifts, [](const auto& gift) { return !gift.IsRankingGift(); });
    return gifts;
}

bool WorkSceneLobby::isOnlyErrorRankingGift() const {
    // Also true when there are no ranking gifts at all.
    return std::ranges::all_of(rankingGifts(), [](const auto& gift) { return gift.itemID().empty(); });
}

std::int32_t WorkSceneLobby::GetRankingIDForResult() const {
    std::int32_t newest = -1;
    for (const auto& gift : rankingGifts()) {
        // Gifts without a sender are passed over; senders 7 and 12 give 12.
        if (!gift.sender().empty()) newest = std::max<std::int32_t>(newest, gift.Get("sender"));
    }
    return newest;
}

}  // namespace Kd521
