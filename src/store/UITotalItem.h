// How many of an event's items the player holds.
#pragma once

#include "core/SceneObjectBase.h"

namespace Kd521 {

class UITotalItem : public PjSystem::SceneObjectBase {};  // there are none to count yet

}  // namespace Kd521
