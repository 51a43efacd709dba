// The one way from scene to scene:
//
//     GameSceneTransition::ReqNextScene(Rododivi_Name_Type::ID::LOBBY, std::nullopt, true);
//
// The files of the last game scene stay loaded until another one is entered, so that a machine is back at
// once after a look into the main lobby.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/Rododivi_Name_Type.h"

namespace Kd384 {

class GameSceneTransition {
public:
    using ID = Rododivi_Name_Type::ID;

    static constexpr std::size_t RECENT_RODODIVI_SCENE_NUM = 1;
    static constexpr ID PACHIKO_GAME_INDEX = ID::LOBBY_QUEST;  // the first that counts as a game scene
    static constexpr const char* CasinoSceneName = "Casino000";

    static std::string nowSceneName();

    // Nothing happens while another change is under way. With `isWait` the screen stays covered until the new
    // scene calls SetReady; nullopt means true for every scene but the title. Without `isStopBGM` the usual
    // music goes on.
    static void ReqNextScene(ID id, std::optional<bool> isWait, bool isStopBGM);
    static void SetReady();
    static bool isFadeRunning();

    // The files that a scene needs from the start.
    static std::vector<std::string> GetResList(ID id, bool isForceDefault);

private:
    static bool IsRododiviScene(ID id) { return id >= PACHIKO_GAME_INDEX; }
    static void UnLoadRododiviRes(ID id);

    inline static std::vector<ID> listRecentRododiviScene_;  // the newest first
};

}  // namespace Kd384
