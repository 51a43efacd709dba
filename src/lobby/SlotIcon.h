// The picture of a machine, as lists show it.
#pragma once

#include "data/slot/SlotMachineParam.h"
#include "engine/Task.h"
#include "engine/ui/Sprite.h"

namespace Kd521 {

// The icon of a downloaded machine is downloaded, too, and released with the sprite.
Task<void> SetSlotIconAsync(Ref<Sprite> icon, SlotBasicParam machine);

}  // namespace Kd521
