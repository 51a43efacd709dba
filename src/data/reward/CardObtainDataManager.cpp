#include "data/reward/CardObtainDataManager.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(CardObtainDataManager)

}  // namespace Kd521
