#include "data/event/RankingRewardDataManager.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(RankingRewardDataManager)

}  // namespace Kd521
