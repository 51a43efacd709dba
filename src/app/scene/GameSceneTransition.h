// The way from scene to scene. So far it only notes where the game wants to go.
#pragma once

#include <optional>

#include "app/Rododivi_Name_Type.h"

namespace Kd384 {

class GameSceneTransition {
public:
    static void ReqNextScene(Kd521::Rododivi_Name_Type::ID id, std::optional<bool> isWait, bool isStopBGM) {
        nextScene_ = id;
    }
    static Kd521::Rododivi_Name_Type::ID nextScene() { return nextScene_; }

private:
    inline static Kd521::Rododivi_Name_Type::ID nextScene_ = Kd521::Rododivi_Name_Type::ID::NONE;
};

}  // namespace Kd384
