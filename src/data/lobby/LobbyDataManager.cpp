#include "data/lobby/LobbyDataManager.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(LobbyDataManager)

}  // namespace Kd521
