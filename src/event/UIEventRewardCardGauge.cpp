#include "event/UIEventRewardCardGauge.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIEventRewardCardGauge)

}  // namespace Kd521
