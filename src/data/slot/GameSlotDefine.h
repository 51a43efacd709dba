// The modes and states of a slot play.
#pragma once

#include <cstdint>

#include "core/Names.h"
#include "engine/Enum.h"

namespace Kd521 {

// Bundles the enumerations and constants of a slot play in one class that has no data or behaviour
// of its own, so that code elsewhere names modes, states and special reel names through a single
// scope instead of loose globals.
class GameSlotDefine {
public:
    MEMBER_ENUM(PLAY_MODE, NONE, MISSION_PLAY, FREE_PLAY)
    MEMBER_ENUM(SLOT_STATE, NORMAL, FREE)
    MEMBER_ENUM(SLOT_FLOW, NONE, GAME_NO_START, STATIONARY, SERVER_READY, SERVER, CALCULATE, PLAY, STOP,
                RESULT, MINIGAME, GAME_END_READY)
    MEMBER_ENUM(SPIN_MODE, NONE, CLICK, AUTO)
    MEMBER_ENUM(COST_MODE, COST_CHIP, COST_FREE)
    MEMBER_ENUM(WINBONUS, NORMAL, BIG, MEGA, EPIC)
    MEMBER_ENUM(SCENE_TYPE, TITLE, GAME, LOBBY, NONT)

    static constexpr std::int32_t UPDATE_NEED_INV = 5;
    static constexpr const char* SPC_MINIGAME_NAME = "MINI_GAME";
    static constexpr const char* SPC_FREESPIN_NAME = "FREE_SPIN";
};

}  // namespace Kd521
