// The quick tournaments, by ranking id.
#pragma once

#include "core/WorkBase.h"

namespace Kd521 {

class WorkQuickTournament : public PjSystem::WorkBase {};

}  // namespace Kd521
