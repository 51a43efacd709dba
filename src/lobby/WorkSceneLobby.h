// Where in the lobby the player is.
#pragma once

#include <string>

#include "app/Rododivi_Name_Type.h"
#include "core/WorkBase.h"

namespace Kd521 {

ENUM(LobbyType, Unknown, MainLobby, QuestLobby, EventLobby)

class WorkSceneLobby : public PjSystem::WorkBase {
public:
    // Opens another map in the lobby. So far it only notes where the player is.
    void ChangeMapAsync(const std::string& lobbyMapID, LobbyType nextLobbyType,
                        Rododivi_Name_Type::ID nextSceneID) {
        lobbyMapID_ = lobbyMapID;
        currentLobbyType_ = nextLobbyType;
    }
    LobbyType CurrentLobbyType() const { return currentLobbyType_; }
    bool isEventMap() const { return lobbyMapID_ != "NORMAL" && !lobbyMapID_.empty(); }

    const std::string& lobbyMapID() const { return lobbyMapID_; }  // "NORMAL", or the id of an event
    void set_lobbyMapID(std::string id) { lobbyMapID_ = std::move(id); }
    const std::string& lastSceneName() const { return lastSceneName_; }
    void set_lastSceneName(std::string name) { lastSceneName_ = std::move(name); }
    bool isChangeFromTutor() const { return isChangeFromTutor_; }
    void set_isChangeFromTutor(bool isFromTutor) { isChangeFromTutor_ = isFromTutor; }

    void Init() override { lastSceneName_.clear(); }

private:
    std::string lobbyMapID_ = "NORMAL";
    LobbyType currentLobbyType_ = LobbyType::MainLobby;
    std::string lastSceneName_;
    bool isChangeFromTutor_ = false;
};

}  // namespace Kd521
