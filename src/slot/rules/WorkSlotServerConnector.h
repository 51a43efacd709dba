// The slot play as the server knows it.
#pragma once

#include "core/WorkBase.h"

namespace Kd521 {

class WorkSlotServerConnector : public PjSystem::WorkBase {};

}  // namespace Kd521
