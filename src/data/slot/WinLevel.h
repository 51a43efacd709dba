// How large a win is, from those that are just paid to those that are celebrated.
#pragma once

#include "core/EnumUtil.h"

namespace Kd521 {

ENUM(WIN_LEVEL, NONE, LV1, LV2, LV3, WIN_LEVEL_COUNT)  // big, mega, epic; the last one is no level

}  // namespace Kd521
