#include "battle/SymbolCollectEffectGenerators.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(ItemSymbolCollectEffectGenerator)
REGISTER_COMPONENT(AttackSymbolCollectEffectGenerator)
REGISTER_COMPONENT(AttackSymbolCollectEffectWithSpecialEffectGenerator)

}  // namespace Kd521
