// Small answers about the slot scene.
#pragma once

#include "data/Rododivi_Name_Type.h"
#include "data/Work.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/player/FlagID.h"

namespace Kd521 {

class SlotUtil {
public:
    // The lobby that the player came from.
    static Rododivi_Name_Type::ID GetReturnLobbySceneID() {
        const auto type = Work::lobby() ? Work::lobby()->CurrentLobbyType() : LobbyType::MainLobby;
        if (type == LobbyType::EventLobby) return Rododivi_Name_Type::ID::LOBBY_EVENT;
        if (type == LobbyType::QuestLobby) return Rododivi_Name_Type::ID::LOBBY_QUEST;
        return Rododivi_Name_Type::ID::LOBBY;
    }

    // The flag of players who have been shown around this machine.
    static UserFlagID::ID GetSlotFirstPlayFlag(const std::string& slotID) {
        return UserFlagID::NAME_TO_ID("USER_FLAG_TUT_FIRST_PLAY_" + slotID);
    }
};

}  // namespace Kd521
