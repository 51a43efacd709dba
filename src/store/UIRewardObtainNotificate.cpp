#include "store/UIRewardObtainNotificate.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIRewardObtainNotificate)

}  // namespace Kd521
