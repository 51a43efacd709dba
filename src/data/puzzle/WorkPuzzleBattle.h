// From whom pieces can be stolen, and on whom revenge can be taken.
#pragma once

#include "core/WorkBase.h"

namespace Kd521 {

class WorkPuzzleBattle : public PjSystem::WorkBase {};

}  // namespace Kd521
