/*
 * Registers the round scale table as a component; its lookups are inline.
 */
#include "data/event/QuickTournamentRoundScaleDataManager.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(QuickTournamentRoundScaleDataManager)

}  // namespace Kd521
