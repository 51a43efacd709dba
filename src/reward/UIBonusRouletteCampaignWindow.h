// Tells how long the roulette goes on coming back faster.
#pragma once

#include "engine/ui/Label.h"
#include "ui/window/UIBoardBase.h"

namespace Kd521 {

class UIBonusRouletteCampaignWindow : public UIBoardBase {
public:
    static constexpr const char* WINDOW_NAME = "BonusRoulette2XFaster";
    static constexpr const char* BTN_WINDOW_CLOSE = "CloseBtn";

    // The close action also runs when the window cannot be opened.
    static Task<void> CreateUI(Callback<> onClose = {});

    std::int64_t GetTimeLeft() const;  // in ticks
    static std::string GetTimeLeftText(std::int64_t left);
    void UpdateTimeLeftText();

protected:
    void UpdateInit() override;
    void UpdateStay() override { UpdateTimeLeftText(); }
    void UpdateClose() override;
};

}  // namespace Kd521
