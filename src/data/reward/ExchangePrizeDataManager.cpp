#include "data/reward/ExchangePrizeDataManager.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(ExchangePrizeDataManager)

}  // namespace Kd521
