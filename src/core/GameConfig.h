// Constants of the game that every room may read.
#pragma once

#include "core/LangType.h"

namespace Kd384 {

class GameConfig {
public:
    static constexpr float INIT_TIME_SCALE = 1.0F;
    static constexpr Kd521::LangType::ID LANG_TYPE_DEFAULT = Kd521::LangType::ID::MSG_LANG_TYPE_ENG;
};

}  // namespace Kd384
