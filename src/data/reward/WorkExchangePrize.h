// What the player has exchanged in the running events.
#pragma once

#include <functional>

#include "core/WorkBase.h"
#include "engine/Task.h"

namespace Kd521 {

class WorkExchangePrize : public PjSystem::WorkBase {
public:
    engine::Task<void> InitUserExchangePrizeIfNeededAsync() { return {}; }
    // There are no prizes yet; the callback hears whether there may be new gifts.
    void UpdateExchangePrize(const std::function<void(bool)>& callback) { callback(false); }
};

}  // namespace Kd521
