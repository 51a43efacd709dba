// The controllers of battle machines, on which the player fights bosses.
#pragma once

#include "slot/scene/SlotHandler.h"

namespace Kd521 {

// Not open yet: so far no boss comes to any of them.
class SlotHandlerBossBattle : public SlotHandler {};
class SlotHandlerDesertBattle01 : public SlotHandlerBossBattle {};
class SlotHandlerHunterBattle01 : public SlotHandlerBossBattle {};
class SlotHandlerOceanBattle01 : public SlotHandlerBossBattle {};

// Bosses that stand for other players.
class SlotHandlerBossBattleTarget : public SlotHandlerBossBattle {};
class SlotHandlerAssassinBattle01 : public SlotHandlerBossBattleTarget {};
class SlotHandlerFertilityBattle01 : public SlotHandlerBossBattleTarget {};
class SlotHandlerPiratesBattle01 : public SlotHandlerBossBattleTarget {};

}  // namespace Kd521
