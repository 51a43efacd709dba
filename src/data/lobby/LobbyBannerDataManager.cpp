#include "data/lobby/LobbyBannerDataManager.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(LobbyBannerDataManager)

}  // namespace Kd521
