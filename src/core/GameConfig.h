// Constants of the game that every room may read.
#pragma once

#include "core/LangType.h"

namespace Kd384 {

class GameConfig {
public:
    static constexpr std::int32_t GAME_VERSION_NUM = 20901;
    static constexpr std::string_view GAME_VERSION = "2.9.1";
    static constexpr std::string_view PLATFORM = "Android";  // whose data and shop the game uses
    // The size of the canvas on which screens are laid out; the canvas can be wider.
    static constexpr std::int32_t SCREEN_WIDTH = 1280;
    static constexpr std::int32_t SCREEN_WIDTH_MAX = 1280;
    static constexpr std::int32_t SCREEN_HEIGHT = 960;
    static constexpr std::int32_t SCREEN_HEIGHT_MAX = 960;
    static constexpr float INIT_TIME_SCALE = 1.0F;
    static constexpr const char* DYNAMIC_FONT_FILE_NAME = "Fonts/Main-B";
    static constexpr LangType::ID LANG_TYPE_DEFAULT = LangType::ID::MSG_LANG_TYPE_ENG;
};

}  // namespace Kd384
