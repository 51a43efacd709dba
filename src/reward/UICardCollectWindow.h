// Hands over a card that has come as a gift.
#pragma once

#include "data/reward/CardDataParam.h"
#include "engine/Callback.h"
#include "engine/Task.h"

namespace Kd521 {

// Not open yet: it is over at once.
class UICardCollectWindow {
public:
    static constexpr const char* WINDOW_NAME = "CardCollectWindow1";  // the usual template

    static void CreateUI(const CardDataParam& card, std::int32_t nestingPanelNo = 1,
                         const std::string& windowName = WINDOW_NAME, const engine::Callback<>& onClose = {}) {
        onClose();
    }
    static engine::Task<void> CreateUIAsync(CardDataParam card, std::int32_t nestingPanelNo) { return {}; }
};

}  // namespace Kd521
