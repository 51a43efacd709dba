// Small answers about the slot scene.
#pragma once

#include "app/Rododivi_Name_Type.h"
#include "data/Work.h"
#include "lobby/WorkSceneLobby.h"

namespace Kd521 {

class SlotUtil {
public:
    // Where the player came from.
    static Rododivi_Name_Type::ID GetReturnLobbySceneID() {
        const auto type = Work::lobby() ? Work::lobby()->CurrentLobbyType() : LobbyType::MainLobby;
        if (type == LobbyType::EventLobby) return Rododivi_Name_Type::ID::LOBBY_EVENT;
        if (type == LobbyType::QuestLobby) return Rododivi_Name_Type::ID::LOBBY_QUEST;
        return Rododivi_Name_Type::ID::LOBBY;
    }
};

}  // namespace Kd521
