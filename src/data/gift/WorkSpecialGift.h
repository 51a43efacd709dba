// Gifts of the game itself.
#pragma once

#include "core/WorkBase.h"
#include "engine/Callback.h"

namespace Kd521 {

// Knows none yet; what the server has credited is in the user record that comes with them.
class WorkSpecialGift : public PjSystem::WorkBase {
public:
    // Asks for them at once.
    void ForceUpdateSpecialGifts(engine::Callback<> callback);
};

}  // namespace Kd521
