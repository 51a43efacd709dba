#include "data/lobby/LobbyMapNewSlotListDataManager.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(LobbyMapNewSlotListDataManager)

}  // namespace Kd521
