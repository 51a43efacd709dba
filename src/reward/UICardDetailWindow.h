// Windows that show a card of the collection.
#pragma once

#include "data/reward/CardDataManager.h"
#include "engine/Task.h"

namespace Kd521 {

// There are no such windows yet.
class UINewCardCollect {
public:
    static engine::Task<void> CreateUIAsync(const CardDataParam& card) { return {}; }
};
class UICardDetailWindow {
public:
    static engine::Task<void> CreateUIAsync(const CardDataParam& card, bool closeWindow, bool isCardGet,
                                            std::int32_t nestingPanelNo, bool enableFavoriteChangeButton) {
        return {};
    }
};

}  // namespace Kd521
