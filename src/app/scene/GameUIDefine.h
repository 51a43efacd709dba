// Not used by the game so far. Names of the objects on the screen of a machine.
#pragma once

#include "core/Names.h"
#include "engine/Geometry.h"

namespace Kd384 {

// Gathers fixed strings and positions for a 2D interface and its frame, without state or methods;
// as static constexpr members they are read through the type, and no object of it is needed.
struct GameUIDefine {
    static constexpr const char* GAMEUI_2D_PREFAB_PATH = "GameUI/base_game01";
    static constexpr const char* GAMEUI_2D_PARENT_NAME = "UI Root";
    static constexpr const char* GAMEUI_2D_NAME = "base_game_ui";
    static constexpr Vec3 GAMEUI_2D_POSITION{0, 0, 0};
    static constexpr const char* FRAME_NAME = "Frame";
    static constexpr Vec3 FRAME_POSITION{0, 0, 0};
    // Each ROOT path is made of FRAME_NAME, a slash and the matching NAME, here FRAME_2D_NAME, so
    // these strings must be changed together.
    static constexpr const char* FRAME_2D_ROOT = "Frame/Frame2D";
    static constexpr const char* FRAME_2D_PARENT_NAME = "Game";
    static constexpr const char* FRAME_2D_NAME = "Frame2D";
    static constexpr const char* FRONT_2D_ROOT = "Frame/Front2D";
    static constexpr const char* FRONT_2D_NAME = "Front2D";
    static constexpr const char* FRAME_2D_SUB_ROOT = "Frame/Frame2DSub";
    static constexpr const char* FRAME_2D_SUB_NAME = "Frame2DSub";
    static constexpr const char* FRONT_2D_SUB_ROOT = "Frame/Front2DSub";
    static constexpr const char* FRONT_2D_SUB_NAME = "Front2DSub";
};

}  // namespace Kd384
