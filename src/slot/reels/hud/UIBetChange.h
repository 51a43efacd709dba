// Chooses what the next spin costs, among the bets of the machine or of its mission, which stand in order of
// price. The highest ones have to be unlocked, and cost gems with every spin.
#pragma once

#include <optional>
#include <vector>

#include "core/SceneObjectBase.h"
#include "data/slot/SlotBetParam.h"
#include "engine/ui/Label.h"
#include "ui/window/Button.h"

namespace Kd521 {

class UIBetChange : public SceneObjectBase {
public:
    struct UIState {
        std::int32_t betIndex = 0;
        bool isHigherMaxBetUnlocked = false;
    };

    // --- the chosen bet; an empty one where the machine has none ---
    std::int32_t curBetIndex() const { return curBetIndex_; }
    void set_curBetIndex(std::int32_t index);  // the first bet, when there is none at that place
    std::int64_t GetBetPrice() const { return CurBet().price(); }
    BetParam GetBet() const { return CurBet().Copy<BetParam>(); }
    void SetLastPlayBet(const BetParam& bet) { set_curBetIndex(FindPrice(bet.price())); }
    std::int64_t GetRequiredGemPerSpinForBet() const;
    bool CanApplyFreeGemHigherMaxBetToCurSpin() const;  // a coupon pays the gems of the next spin

    // --- what the player's buttons do ---
    void IncreaseBet();
    void DecreaseBet();
    void SetMaxBet();
    void SetMinBet() { set_curBetIndex(0); }
    void OnClickHigherMaxBetButton();

    // --- what the controller does ---
    // Lowers the bet to what the player can still pay, and not above the highest bet of that kind.
    void SetEnableMaxBet(BetType::ID betType);
    void SetEnableMaxBetWithNoGems() { SetEnableMaxBet(BetType::ID::DEFAULT_MAX_BET); }
    void EnableButtons(bool enable);
    // While a bonus game waits for the next spin, the bet rests. Only players who cannot pay it can go lower,
    // and come back up to it.
    void KeepForBonusGame(bool isWaiting);
    void SetFreeSpinState(bool isFree);
    // These two keep the bet across the scene of a bonus game.
    void BackupUIState() { backupedState = {curBetIndex_, isHigherMaxBetUnlocked_}; }
    void RestoreUIState() { set_curBetIndex(backupedState.betIndex); }

    // --- the rules ---
    std::int32_t GetMaxBetIndex(BetType::ID betType) const;
    std::int32_t GetEnableMaxBetIndex(BetType::ID betType) const {
        return HighestFrom(GetMaxBetIndex(betType));
    }
    bool CanSwitchToBet(std::int32_t betIdx) const;
    bool IsHigherRollerTerm() const;
    bool CanDisplayHighRollerTimeLeft() const;
    bool CanDisplayHigherMaxBetUnlockButton() const;

protected:
    void Reset() override;
    void OnCreate() override;
    void OnStart() override;

private:
    const BetParam& CurBet() const;
    bool IsInside(std::int32_t index) const { return index >= 0 && index < std::ssize(betList_); }
    std::int32_t FindPrice(std::int64_t price) const;    // 0 when no bet has it
    std::int32_t HighestFrom(std::int32_t index) const;  // the highest bet up to there that can be chosen
    void InitMissionBet();

    void UpdateUI();
    void NotifyChipWarning() const;
    void UpdatePopUps();
    void UpdateButtons();
    void UpdateUnlockButton();
    static void SetButtonState(const Ref<Button>& button, Button::BUTTON_STATE state);

    std::vector<BetParam> betList_;
    std::int32_t curBetIndex_ = 0;
    std::optional<std::int32_t> bonusGameBetIndex_;  // that of the bonus game that waits
    Ref<Button> betMaxButton_;
    Ref<Button> betMinButton_;
    Ref<Button> betIncreaseButton_;
    Ref<Button> betDecreaseButton_;
    Ref<Label> betNumLabel_;
    Ref<SceneObject> chipDeleteLine_;  // through the price, when a spin costs no chips; optional
    Ref<SceneObject> maxBetPopUp_;
    Ref<Label> maxBetPopUpLabel_;
    Ref<SceneObject> higherMaxBetPopUp_;
    Ref<Label> higherMaxBetPopUpGemCntLabel_;
    Ref<SceneObject> gemCountDeleteLine_;
    Ref<SceneObject> highRollerPopup_;
    Ref<Button> unlockHigherMaxBetBtn_;
    Ref<SceneObject> highRollerTimeLeft_;
    Ref<SceneObject> bonusGamePopUp_;
    bool isHigherMaxBetUnlocked_ = false;
    bool isButtonEnabled_ = false;
    bool isFreeSpinTime_ = false;

    static UIState backupedState;

    TEMPLATE_FIELDS(UIBetChange, betMaxButton_, betMinButton_, betIncreaseButton_, betDecreaseButton_,
                    betNumLabel_, chipDeleteLine_, maxBetPopUp_, maxBetPopUpLabel_, higherMaxBetPopUp_,
                    higherMaxBetPopUpGemCntLabel_, gemCountDeleteLine_, highRollerPopup_,
                    unlockHigherMaxBetBtn_, highRollerTimeLeft_, bonusGamePopUp_)
};

}  // namespace Kd521
