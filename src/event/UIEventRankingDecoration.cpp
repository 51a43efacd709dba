#include "event/UIEventRankingDecoration.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIEventRankingDecoration)

}  // namespace Kd521
