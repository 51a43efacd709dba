// Announces that the roulette comes back faster these days.
#pragma once

#include "reward/UIBonusRouletteCampaignWindow.h"
#include "ui/dialog/info/InfoWindowBase.h"

namespace Kd521 {

class InfoWindowBonusRoulette : public InfoWindowBase {
public:
    using InfoWindowBase::InfoWindowBase;

private:
    void UpdateInit() override {
        InfoWindowBase::UpdateInit();
        UIBonusRouletteCampaignWindow::CreateUI();
    }
    void UpdateRun() override { FinishAfter(UIBonusRouletteCampaignWindow::WINDOW_NAME); }
};

}  // namespace Kd521
