// The controls of the slot scene. The slot's controller finds them on the object "base_game01", and tells
// them at every step of a spin what the player can do now:
//
//     uiHandler()->Init(*this, missionHandler, false, isAutoSpin_, isFastSpin_);
//     uiHandler()->SetWinChip(payout, 0, false);
//
// The other way round, the spin controls call the controller themselves.
#pragma once

#include "battle/UIScaleSelectBoxes.h"
#include "battle/UISummon.h"
#include "data/slot/ISlotHandler.h"
#include "mission/UIMission.h"
#include "mission/UIScaleMissionProgressWithGemEverySpinToggleButton.h"
#include "slot/reels/hud/UIAutoSpin.h"
#include "slot/reels/hud/UIBetChange.h"
#include "slot/reels/hud/UIExtendFreeSpinWithGemButton.h"
#include "slot/reels/hud/UIExtendSpinsLeftWithGemButton.h"
#include "slot/reels/hud/UIFastSpin.h"
#include "slot/reels/hud/UIFreeSpin.h"
#include "slot/reels/hud/UISpin.h"
#include "slot/reels/hud/UIWinChips.h"
#include "slot/reels/hud/UI_HomeButton.h"
#include "store/UITotalItem.h"

namespace Kd521 {

class SlotUIHandler : public SceneObjectBase {
public:
    MEMBER_ENUM(UI_STATE, IDLE, MISSION_UPDATE, BUTTON_CHANGE, NONE)

    // Called while the controller sets up the scene, also on the way back from a bonus game.
    void Init(ISlotHandler& handler, const SlotMissionHandler& missionHandler, bool isReturnBonus,
              bool isAutoSpin, bool isFastSpin);
    void SetUiState(UI_STATE state) { uiState_ = state; }  // MISSION_UPDATE refreshes the mission once

    // --- the bet ---
    // What the next spin costs: nothing when it is free.
    std::int64_t GetBetPrice(FreeSpinState::ID state, bool isBonusStage, bool isComeBossReel) const;
    BetParam GetBet() const { return btnBet_->GetBet(); }
    void SetLastPlayBet(const BetParam& param) { btnBet_->SetLastPlayBet(param); }
    void KeepBetForBonusGame(bool isWaiting) { btnBet_->KeepForBonusGame(isWaiting); }
    void BackupBetUIState() { btnBet_->BackupUIState(); }
    void RestoreBetUIState() { btnBet_->RestoreUIState(); }
    std::int64_t GetRequiredGemPerSpinForBet() const { return btnBet_->GetRequiredGemPerSpinForBet(); }
    void SetEnableBetWithNoGems() { btnBet_->SetEnableMaxBetWithNoGems(); }
    void SetEnableBetWithGems() { btnBet_->SetEnableMaxBet(BetType::ID::HIGHER_MAX_BET); }
    void UpdateBetChange(SlotPanelState::ID spinState);
    void ProhibitBetChange() { btnBet_->EnableButtons(false); }
    void RepositBetChange(SlotPanelState::ID spinState);  // and what else can be changed between two spins

    // --- the spin controls ---
    void SetSpinButtonUse(bool isEnable);
    void OnPressAutoSpinButton(bool toAutoSpin);
    void ResetSpinButtonState(bool isAutoSpin);  // and that of automatic play
    void OnStopSlotReel() { btnSpin_->SetSpinButtonState(SlotButtonState::ID::DONT_PUSH); }
    void OnEnoughChip();

    // --- wins and free spins ---
    void SetWinChip(std::int64_t chip, std::int32_t level, bool isFreeSpin) {
        uiWinChips_->SetWinChip(chip, level, isFreeSpin);
    }
    void RemoveWinChip(std::int64_t l) { uiWinChips_->RemoveWinChip(l); }
    void ResetWinChipAnimation() { uiWinChips_->ResetAnimation(); }
    void SetFreeSpinPanelActive(bool b) { uiFreeSpin_->object().SetActive(b); }
    void SetFreeSpinCount(std::int32_t n) { uiFreeSpin_->SetCount(n); }

    // --- the mission ---
    void UpdateUIMissionProgress() { uiMission_->UpdateProgress(); }
    bool IsEndedProgressBarMove() const { return uiMission_->IsEndProgress(); }
    static bool CanDisplayExtendSpinsLeftWithGemButton(ISlotHandler& handler);
    const Ref<UIScaleMissionProgressWithGemEverySpinToggleButton>&
    uiScaleMissionProgressWithGemEverySpinToggleButton() const {
        return uiScaleMissionProgressWithGemEverySpinToggleButton_;
    }

    // --- battles; not every machine has these controls ---
    // Counts the items of the event, beside the reels.
    const Ref<UITotalItem>& uiTotalItem() const { return uiTotalItemSymbol; }
    const Ref<UIScaleAttackSelectBox>& uiScaleAttackSelectBox() const { return uiScaleAttackSelectBox_; }
    void UpdateScaleAttackButton();
    void UpdateSummonButton();
    void ForceTurnOffSummonOn();
    void ForceTurnOnSummonOn();

protected:
    void FrameUpdate() override;

private:
    UI_STATE uiState_ = UI_STATE::NONE;
    Ref<UI_HomeButton> btnHome_;
    Ref<UIMission> uiMission_;
    Ref<UISpin> btnSpin_;
    Ref<UIAutoSpin> btnAuto_;
    Ref<UIFastSpin> btnFast_;
    Ref<UIBetChange> btnBet_;
    Ref<UIWinChips> uiWinChips_;
    Ref<UIFreeSpin> uiFreeSpin_;
    Ref<UIExtendSpinsLeftWithGemButton> uiExtendSpinsLeftWithGemBtn_;
    Ref<UIExtendFreeSpinWithGemButton> uiExtendFreeSpinWithGemBtn_;
    Ref<UIScaleMissionProgressWithGemEverySpinToggleButton>
        uiScaleMissionProgressWithGemEverySpinToggleButton_;
    Ref<UITotalItem> uiTotalItemSymbol;
    Ref<UIScaleAttackSelectBox> uiScaleAttackSelectBox_;
    Ref<UIScaleCollectSelectBox> uiScaleCollectSelectBox_;
    Ref<UISummonConfirmWindowButton> uISummonConfirmWindowButton_;
    Ref<UISummonOn> uISummonOn_;

    TEMPLATE_FIELDS(SlotUIHandler, btnHome_, uiMission_, btnSpin_, btnAuto_, btnFast_, btnBet_, uiWinChips_,
                    uiFreeSpin_, uiExtendSpinsLeftWithGemBtn_, uiExtendFreeSpinWithGemBtn_,
                    uiScaleMissionProgressWithGemEverySpinToggleButton_, uiTotalItemSymbol,
                    uiScaleAttackSelectBox_, uiScaleCollectSelectBox_, uISummonConfirmWindowButton_,
                    uISummonOn_)
};

}  // namespace Kd521
