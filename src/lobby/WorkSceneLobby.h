// Where in the lobby the player is.
#pragma once

#include <string>
#include <vector>

#include "app/Rododivi_Name_Type.h"
#include "core/WorkBase.h"
#include "gift/ReceivedGiftParam.h"

namespace Kd521 {

ENUM(LobbyType, Unknown, MainLobby, QuestLobby, EventLobby)

class WorkSceneLobby : public PjSystem::WorkBase {
public:
    // Opens the lobby at a map, also when the player is there already.
    void ChangeMapAsync(const std::string& lobbyMapID, LobbyType nextLobbyType,
                        Rododivi_Name_Type::ID nextSceneID);
    void ChangeLobbyType(const std::string& lobbyMapID,
                         LobbyType type);  // only events have maps of their own
    LobbyType CurrentLobbyType() const { return currentLobbyType_; }
    bool isEventMap() const { return lobbyMapID_ != "NORMAL" && !lobbyMapID_.empty(); }

    const std::string& lobbyMapID() const { return lobbyMapID_; }  // "NORMAL", or the id of an event
    void set_lobbyMapID(std::string id) { lobbyMapID_ = std::move(id); }
    const std::string& lastSceneName() const { return lastSceneName_; }
    void set_lastSceneName(std::string name) { lastSceneName_ = std::move(name); }
    bool isChangeFromTutor() const { return isChangeFromTutor_; }
    void set_isChangeFromTutor(bool isFromTutor) { isChangeFromTutor_ = isFromTutor; }

    // Whether the windows that greet the player have been shown since the login.
    bool isAlreadyIntoLobby() const { return isAlreadyIntoLobby_; }
    void set_isAlreadyIntoLobby(bool isAlready) { isAlreadyIntoLobby_ = isAlready; }

    // --- gifts that the lobby tells of ---
    const std::vector<ReceivedGiftParam>& specialGifts() const { return specialGifts_; }
    void set_specialGifts(std::vector<ReceivedGiftParam> gifts) { specialGifts_ = std::move(gifts); }
    void ClearSpecialGift(UserMessageSenderType::ID senderType) {
        std::erase_if(specialGifts_, [&](const auto& gift) { return gift.senderType() == senderType; });
    }
    std::vector<ReceivedGiftParam> rankingGifts() const;
    bool isOnlyErrorRankingGift() const;
    std::int32_t GetRankingIDForResult() const;  // the newest one, -1 without any

    void Init() override { lastSceneName_.clear(); }

private:
    std::string lobbyMapID_ = "NORMAL";
    LobbyType currentLobbyType_ = LobbyType::MainLobby;
    std::string lastSceneName_;
    bool isChangeFromTutor_ = false;
    bool isAlreadyIntoLobby_ = false;
    std::vector<ReceivedGiftParam> specialGifts_;
};

}  // namespace Kd521
