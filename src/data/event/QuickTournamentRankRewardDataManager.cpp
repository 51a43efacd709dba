/*
 * Registers the rank reward table as a component; its lookups are inline.
 */
#include "data/event/QuickTournamentRankRewardDataManager.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(QuickTournamentRankRewardDataManager)

}  // namespace Kd521
