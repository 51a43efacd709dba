/*
 * Registers the gauges whose behaviour is defined inline in their header.
 */
#include "event/UIEventRewardCardGauge.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIEventRewardCardGauge)
REGISTER_COMPONENT(UIEventRewardExchangeStoreCardGauge)

}  // namespace Kd521
