#include "slot/machines/BattleControllers.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(SlotHandlerBossBattle)
REGISTER_COMPONENT(SlotHandlerDesertBattle01)
REGISTER_COMPONENT(SlotHandlerHunterBattle01)
REGISTER_COMPONENT(SlotHandlerOceanBattle01)
REGISTER_COMPONENT(SlotHandlerBossBattleTarget)
REGISTER_COMPONENT(SlotHandlerAssassinBattle01)
REGISTER_COMPONENT(SlotHandlerFertilityBattle01)
REGISTER_COMPONENT(SlotHandlerPiratesBattle01)

}  // namespace Kd521
