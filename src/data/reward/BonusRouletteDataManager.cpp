#include "data/reward/BonusRouletteDataManager.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(BonusRouletteDataManager)

}  // namespace Kd521
