// What the machine on the screen is doing.
#pragma once

#include "core/EnumUtil.h"

namespace Kd521 {

// The enumerators are scoped by ID, so FREE_SPIN here, a state of the machine, is not
// interchangeable with the phases in FreeSpinState.
class SlotMachineState : public EnumHolder<SlotMachineState> {
public:
    MEMBER_ENUM(ID, IDLE, SPIN_START, SPINNING, SPIN_STOPPING, SPIN_FINISH, PERFORMANCE, PLAYER_LEVEL_UP,
                QUICK_TOURNAMENT, BOSS_BATTLE_START, BOSS_BATTLE_ATTACK, BOSS_BATTLE_DESTROY,
                BOSS_BATTLE_ESCAPE, BONUSGAME, FREE_SPIN, MISSIOM_COMPLETE, ERROR, NULL_)
};

// SlotResults::GetCurSpinResultParam takes one of these to decide between free and normal spins.
class FreeSpinState : public EnumHolder<FreeSpinState> {
public:
    MEMBER_ENUM(ID, NORMAL, START, WAIT_FREESPIN_AHIM, WAIT_WHITEOUT, WAIT_CONNECT, WAIT_TOTAL_BIGWIN, FREE,
                FINISH, TEST, NONE)
};

}  // namespace Kd521
