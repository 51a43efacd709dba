// What kind of screen a scene id means.
#pragma once

#include "data/Rododivi_Name_Type.h"

namespace Kd521 {

// Sorts scene ids into kinds. Slot and bonus game ids are recognised by the scene name they map
// to, lobby ids by a fixed list, which a further lobby id would have to join.
class SceneUtil {
public:
    using ID = Rododivi_Name_Type::ID;

    static bool IsSlotScene(ID sceneID) { return Rododivi_Name_Type::ID_TO_SCENE(sceneID) == "SlotScene"; }
    static bool IsLobbyScene(ID sceneID) {
        return sceneID == ID::LOBBY || sceneID == ID::LOBBY_QUEST || sceneID == ID::LOBBY_EVENT;
    }
    static bool IsHeaderNeeded(ID sceneID) { return IsSlotScene(sceneID) || IsLobbyScene(sceneID); }
    static bool IsBonusGameScene(ID sceneID) {
        return Rododivi_Name_Type::ID_TO_SCENE(sceneID) == "BonusGame";
    }
};

}  // namespace Kd521
