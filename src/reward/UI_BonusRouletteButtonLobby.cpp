/*
 * Shows either the button to collect or the remaining time in the lobby, set anew on every
 * `FrameUpdate`; a click opens the roulette and starts `CheckStart`, with no volume to restore.
 */
#include "reward/UI_BonusRouletteButtonLobby.h"

#include "data/Work.h"
#include "engine/FieldReader.h"
#include "reward/UIBonusRouletteWindow.h"

namespace Kd521 {

REGISTER_COMPONENT(UI_BonusRouletteButtonLobby)

void UI_BonusRouletteButtonLobby::FrameUpdate() {
    if (!Work::instance()) return;
    SetupTimeBoostCampaignLabel();
    const bool isFree = IsAvailableNow();
    if (!isFree) ShowRemainingTime();
    uiCollectButton_->object().SetActive(isFree);
    uiBonusButton_->object().SetActive(!isFree);
}

void UI_BonusRouletteButtonLobby::OnClickCollect() {
    UIBonusRouletteWindow::CreateUI();
    StartRoutine(CheckStart());
}

}  // namespace Kd521
