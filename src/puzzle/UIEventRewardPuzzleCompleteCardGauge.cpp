#include "puzzle/UIEventRewardPuzzleCompleteCardGauge.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIEventRewardPuzzleCompleteCardGauge)

}  // namespace Kd521
