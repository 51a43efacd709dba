// Celebrates a new VIP rank. Whoever asks first shows it.
#pragma once

#include "engine/Callback.h"
#include "engine/Task.h"

namespace Kd521 {

// Not open yet: it is over at once.
class UIVipRankUp {
public:
    static constexpr const char* WINDOW_NAME = "VIPRankUp";

    static void CreateUI(std::int32_t vipRank, std::int32_t prevVIPRank, const engine::Callback<>& onClose = {}) {
        onClose();
    }
    // Only after a rise that nobody has shown; otherwise the callback runs at once.
    static void CreateUIIfNeeded(const engine::Callback<>& onClose = {});
    static engine::Task<void> CreateUIIfNeededAsync();
};

}  // namespace Kd521
