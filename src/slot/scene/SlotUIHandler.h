// The controls of the slot scene as its controller sees them: the object "base_game01". The controller never touches a
// single button, it tells this one what the machine is doing.
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "engine/Fields.h"
#include "engine/ui/BoxCollider.h"
#include "engine/ui/Label.h"
#include "mission/UIScaleMissionProgressWithGemEverySpinToggleButton.h"
#include "slot/reels/SlotPanelState.h"
#include "slot/rules/SlotBetParam.h"
#include "slot/scene/SlotStates.h"

namespace Kd521 {

class SlotHandler;
class SlotMissionHandler;

// So far the plainest buttons that a machine can be played with.
class SlotUIHandler : public PjSystem::SceneObjectBase {
public:
    MEMBER_ENUM(UI_STATE, IDLE, MISSION_UPDATE, BUTTON_CHANGE, NONE)

    void Init(SlotHandler& handler, SlotMissionHandler& missionHandler, bool isReturnBonus, bool isAutoSpin,
              bool isFastSpin);
    void SetUiState(UI_STATE state) { uiState_ = state; }

    // --- the bet ---
    std::int64_t GetBetPrice(FreeSpinState::ID state, bool isBonusStage, bool isComeBossReel) const;
    // Returned by value: an empty list gives a default BetParam instead of an index out of range.
    BetParam GetBet() const;
    void SetLastPlayBet(const BetParam& param);
    void BackupBetUIState() {}
    void RestoreBetUIState() {}
    std::int64_t GetRequiredGemPerSpinForBet() const;
    // Walks down past bets marked higherMaxBet() as well as those the player's chips can't pay,
    // but stops at the first bet of the list.
    void SetEnableBetWithNoGems() { LowerBet(false); }
    // Here only the chips count; a bet that costs gems may stay.
    void SetEnableBetWithGems() { LowerBet(true); }
    void UpdateBetChange(SlotPanelState::ID spinState);
    // SPIN stands for "not STOP" here: UpdateBetChange frees the bet buttons in the STOP state
    // alone.
    void ProhibitBetChange() { UpdateBetChange(SlotPanelState::ID::SPIN); }
    void RepositBetChange(SlotPanelState::ID spinState) { UpdateBetChange(spinState); }

    // --- the buttons for spins ---
    void SetSpinButtonUse(bool isEnable);
    // Touches only the look and the collider of the spin button; isAuto_ is changed by ToggleAuto,
    // Init and OnEnoughChip.
    void OnPressAutoSpinButton(bool toAutoSpin) { SetUsable(spin_, !toAutoSpin); }
    void ResetSpinButtonState(bool isAutoSpin) { SetUsable(spin_, !isAutoSpin); }
    void OnStopSlotReel() { SetUsable(spin_, false); }
    // Ends auto spin on this side and makes the spin, auto and fast buttons usable again.
    void OnEnoughChip();

    // --- what is won ---
    void SetWinChip(std::int64_t chip, std::int32_t level, bool isFreeSpin) { RemoveWinChip(chip); }
    void RemoveWinChip(std::int64_t chip);
    void ResetWinChipAnimation() { RemoveWinChip(0); }
    void SetFreeSpinPanelActive(bool active) { freeSpins_->SetActive(active); }
    void SetFreeSpinCount(std::int32_t count);

    // --- missions and bosses, of which there are none yet ---
    void UpdateUIMissionProgress() {}
    // With no bar to move, the answer is that the move is over, so nobody is kept waiting.
    bool IsEndedProgressBarMove() const { return true; }
    void UpdateScaleAttackButton() {}
    void UpdateSummonButton() {}
    void ForceTurnOffSummonOn() {}
    void ForceTurnOnSummonOn() {}
    const engine::Ref<UIScaleMissionProgressWithGemEverySpinToggleButton>&
    uiScaleMissionProgressWithGemEverySpinToggleButton() const {
        return gemToggle_;
    }

private:
    void SpinOrStop();
    void ToggleAuto();
    void ToggleFast();
    // At the last bet the step is cut off in ChangeBet, so the price stays; ReduceBet does the
    // same at the first.
    void RaiseBet() { ChangeBet(1); }
    void ReduceBet() { ChangeBet(-1); }
    void GoHome();

    static void SetUsable(const ObjectRef& button, bool isUsable);
    // Takes a relative step. Zero is useful too: it fits bet_ to the list and refreshes the label.
    void ChangeBet(std::int32_t steps);
    void LowerBet(bool withGems);

    // LowerBet walks towards the front, so it counts on cheaper bets standing before dearer ones.
    JsonList<BetParam> bets_;
    // Index into bets_; ChangeBet keeps it from 0 to the last entry, or at 0 when the list is
    // empty.
    std::int32_t bet_ = 0;
    // The handler's auto mode as the buttons know it; SetSpinButtonUse reads it to decide on the
    // spin button.
    bool isAuto_ = false;
    bool isFast_ = false;
    UI_STATE uiState_ = UI_STATE::NONE;
    engine::Ref<SlotHandler> handler_;

    // The first five are greyed through SetUsable; freeSpins_ is a panel that is shown or hidden
    // as a whole.
    ObjectRef spin_, auto_, fast_, more_, less_, freeSpins_;
    engine::Ref<engine::Label> betLabel_, winLabel_, freeSpinLabel_;
    engine::Ref<UIScaleMissionProgressWithGemEverySpinToggleButton> gemToggle_;

    TEMPLATE_FIELDS(SlotUIHandler, spin_, auto_, fast_, more_, less_, freeSpins_, betLabel_, winLabel_, freeSpinLabel_,
                    gemToggle_)
    TEMPLATE_OPERATIONS(SlotUIHandler, SpinOrStop, ToggleAuto, ToggleFast, RaiseBet, ReduceBet, GoHome)
};

}  // namespace Kd521
