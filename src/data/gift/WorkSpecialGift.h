// Gifts of the game itself.
#pragma once

#include "core/WorkBase.h"
#include "net/ApiRequestBase.h"

namespace Kd521 {

// Knows none yet; what the server has credited is in the user record that comes with them.
class WorkSpecialGift : public PjSystem::WorkBase {
public:
    // None while it is too early to ask for them. The caller sends it.
    engine::Ref<ApiRequestBase> CreateGetSpecialGiftApi(engine::Callback<> callback) { return nullptr; }
    // Asks for them at once.
    void ForceUpdateSpecialGifts(engine::Callback<> callback);
};

}  // namespace Kd521
