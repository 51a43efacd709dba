// Windows that show a card of the collection.
#pragma once

#include "data/reward/CardDataParam.h"
#include "engine/Callback.h"
#include "engine/Task.h"

namespace Kd521 {

// Not open yet, like the next one: it is over at once.
class UINewCardCollect {
public:
    static constexpr const char* WINDOW_NAME = "NewCardCollect";

    static engine::Task<void> CreateUIAsync(const CardDataParam& card) { return {}; }
};

class UICardDetailWindow {
public:
    static constexpr const char* WINDOW_NAME = "CardDetail";
    static constexpr std::int32_t NESTING_PANEL = 100;  // where it usually opens

    // `isCardGet` is for a card that the player has just been given.
    static void CreateUI(const CardDataParam& card, const engine::Callback<>& finalAction = {}, bool closeWindow = true,
                         bool isCardGet = false, std::int32_t nestingPanelNo = NESTING_PANEL,
                         bool enableFavoriteChangeButton = false) {
        finalAction();
    }
    static engine::Task<void> CreateUIAsync(const CardDataParam& card, bool closeWindow, bool isCardGet,
                                            std::int32_t nestingPanelNo, bool enableFavoriteChangeButton) {
        return {};
    }
};

}  // namespace Kd521
