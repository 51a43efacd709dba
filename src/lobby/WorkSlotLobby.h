// Whether a stage has just been cleared, for each map of the lobby.
#pragma once

#include "core/WorkBase.h"

namespace Kd521 {

class WorkSlotLobby : public PjSystem::WorkBase {};

}  // namespace Kd521
