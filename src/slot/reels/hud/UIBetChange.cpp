/*
 * Keeps a list of bets in order of price and an index into it, which the player's buttons, the
 * controller and missions move. OnCreate fills the list, then OnStart binds the buttons and picks
 * the first bet. IncreaseBet and HighestFrom ask CanSwitchToBet which bets are open, and a new
 * choice ends in set_curBetIndex, which redraws through UpdateUI. Free spins, a waiting bonus game
 * and the button lock just set their own field and redraw, so the rules that read those fields
 * take effect at once.
 */
#include "slot/reels/hud/UIBetChange.h"

#include <algorithm>

#include "core/SceneObjects.h"
#include "core/SoundNames.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/event/EventDataManager.h"
#include "data/event/EventScheduleManager.h"
#include "data/slot/SlotBetDataManager.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkGem.h"
#include "engine/FieldReader.h"
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd521 {

REGISTER_COMPONENT(UIBetChange)

UIBetChange::UIState UIBetChange::backupedState;

namespace {

constexpr const char* SE_UP = SEName::BetUp01;
constexpr const char* SE_DOWN = SEName::BetDown01;

}  // namespace

// ---- Set-up

void UIBetChange::Reset() {
    const ObjectRef self = &object();
    betMaxButton_ = SafeGetComponentInChildren<Button>(self, "decrease_button03");
    betMinButton_ = SafeGetComponentInChildren<Button>(self, "decrease_button02");
    betIncreaseButton_ = SafeGetComponentInChildren<Button>(self, "increase_button");
    betDecreaseButton_ = SafeGetComponentInChildren<Button>(self, "decrease_button");
    betNumLabel_ = SafeGetComponentInChildren<Label>(self, "bet_label");
    maxBetPopUp_ = SafeFindChildren(self, "max_bet");
    maxBetPopUpLabel_ = SafeGetComponentInChildren<Label>(maxBetPopUp_, "Label");
    higherMaxBetPopUp_ = SafeFindChildren(self, "gem_per_spin_on_higher_max_bet");
    higherMaxBetPopUpGemCntLabel_ = SafeGetComponentInChildren<Label>(higherMaxBetPopUp_, "gem_cnt_label");
    gemCountDeleteLine_ = SafeFindChildren(self, "delete_line");
    highRollerPopup_ = SafeFindChildren(self, "high_roller_bet");
    unlockHigherMaxBetBtn_ = SafeGetComponentInChildren<Button>(self, "use_higher_max_bet_btn");
    highRollerTimeLeft_ = SafeFindChildren(self, "high_roller_time_left");
    bonusGamePopUp_ = SafeFindChildren(self, "bonus_game_waits");
}

void UIBetChange::OnCreate() {
    if (!Work::instance()) return;
    const auto& stage = Work::slotStageInfo();
    // A mission brings its own bet list, which replaces that of the machine.
    const std::string id = stage->isMissionPlayMode() ? stage->missionParam().bet() : stage->machine().bet();
    for (const BetParam bet : SlotBetDataManager::GetSlotBetListParam(id).bets()) betList_.push_back(bet);
}

void UIBetChange::OnStart() {
    if (!Work::instance()) return;
    const auto bind = [this](const Ref<Button>& button, void (UIBetChange::*action)(), const char* sound) {
        button->SetDeleTriggerEvent({this, action});
        button->SetTriggerSoundList({sound});
    };
    bind(betIncreaseButton_, &UIBetChange::IncreaseBet, SE_UP);
    bind(betDecreaseButton_, &UIBetChange::DecreaseBet, SE_DOWN);
    bind(betMaxButton_, &UIBetChange::SetMaxBet, SE_UP);
    bind(betMinButton_, &UIBetChange::SetMinBet, SE_DOWN);
    unlockHigherMaxBetBtn_->SetDeleTemproaryTriggerEvent({this, &UIBetChange::OnClickHigherMaxBetButton});
    for (const auto& button : object().GetComponentsInChildren<Button>(true)) button->AddToControlList();

    // The starting bet comes from betList_, so OnCreate has to run before this; with an empty list
    // the index stays 0 and CurBet gives the empty bet.
    if (Work::slotStageInfo()->isMissionPlayMode())
        InitMissionBet();
    else
        set_curBetIndex(0);
}

void UIBetChange::InitMissionBet() {
    const auto& stage = Work::slotStageInfo();
    const bool isFixed =
        stage->curRestrictionType() == SlotMissionRestrictType::ID::MAX_BET || stage->isFreeMaxBetMission();
    // A mission fixed to the maximum keeps a single bet, the highest one without gems, so index 0
    // is then the only choice and neither direction can leave it. The check for an empty list
    // protects the element access, since GetMaxBetIndex gives 0 even then.
    if (isFixed && !betList_.empty()) {
        betList_ = {betList_[static_cast<std::size_t>(GetMaxBetIndex(BetType::ID::DEFAULT_MAX_BET))]};
    }
    // A default price that is not in the list gives index 0. One that is found but cannot be paid
    // is lowered by HighestFrom.
    set_curBetIndex(isFixed ? 0 : HighestFrom(FindPrice(stage->missionParam().defaultBet())));
}

// ---- The chosen bet

void UIBetChange::set_curBetIndex(std::int32_t index) {
    // The index is only checked against the list, not against chips or the unlock; callers that
    // need those rules go through CanSwitchToBet or HighestFrom first.
    curBetIndex_ = IsInside(index) ? index : 0;
    // Choosing a higher bet by any path also unlocks that group, and it has to happen before
    // UpdateUI, which reads the flag for the arrows and the unlock button.
    if (CurBet().higherMaxBet()) isHigherMaxBetUnlocked_ = true;
    betNumLabel_->SetText(MsgManager::ToSIPrefixStr(GetBetPrice(), SIPrefixParameter::GetIntDigitsOnly));
    UpdateUI();
}

const BetParam& UIBetChange::CurBet() const {
    // Static, so that the reference returned for an empty list stays valid after the call.
    static const BetParam NONE;
    return IsInside(curBetIndex_) ? betList_[static_cast<std::size_t>(curBetIndex_)] : NONE;
}

std::int32_t UIBetChange::FindPrice(std::int64_t price) const {
    const auto found = std::ranges::find(betList_, price, [](const BetParam& bet) { return bet.price(); });
    return found == betList_.end() ? 0 : static_cast<std::int32_t>(found - betList_.begin());
}

bool UIBetChange::CanApplyFreeGemHigherMaxBetToCurSpin() const {
    // Free spins and normal spins have separate results, so the coupon is looked up in the one
    // that matches the current mode.
    const auto next = Work::slotStageInfo()->slotResults()->GetCurSpinResultParam(
        isFreeSpinTime_ ? FreeSpinState::ID::FREE : FreeSpinState::ID::NORMAL);
    return next && next.spinCoupon() && next.spinCoupon().freeGemHigherMaxBet();
}

std::int64_t UIBetChange::GetRequiredGemPerSpinForBet() const {
    // Gems are due only for a higher bet outside free spins and the boss reel, and only when no
    // coupon covers them. UpdateButtons uses this sum to decide whether the player can afford the
    // bet that waits.
    const bool isFree = isFreeSpinTime_ || !CurBet().higherMaxBet() ||
                        Work::slotStageInfo()->IsInComeBossReel() || CanApplyFreeGemHigherMaxBetToCurSpin();
    return isFree ? 0 : CurBet().gemPerSpinOnHigherMaxBet();
}

// ---- What can be chosen

std::int32_t UIBetChange::GetMaxBetIndex(BetType::ID betType) const {
    // Relies on the higher bets standing together at the end of the list. With six bets and the
    // first higher one at index 4, the default kind gives 3 and the higher kind gives 5. Without
    // higher bets both give the last index, and an empty list gives 0 instead of -1.
    const auto end =
        betType == BetType::ID::HIGHER_MAX_BET
            ? betList_.end()
            : std::ranges::find_if(betList_, [](const BetParam& bet) { return bet.higherMaxBet(); });
    return std::max(static_cast<std::int32_t>(end - betList_.begin()) - 1, 0);
}

// The first bet can always be chosen, so that the store opens when it cannot be paid.
bool UIBetChange::CanSwitchToBet(std::int32_t betIdx) const {
    if (!IsInside(betIdx)) return false;
    if (betIdx == 0) return true;
    // While a bonus game waits its bet is the ceiling, so a player who went lower can climb back
    // to it but not past it.
    if (bonusGameBetIndex_ && betIdx > *bonusGameBetIndex_) return false;
    const BetParam& bet = betList_[static_cast<std::size_t>(betIdx)];
    if (Work::chip()->GetChipInCurrentScene() < bet.price()) return false;
    return !bet.higherMaxBet() || isHigherMaxBetUnlocked_;
}

// Walks down until a bet is open and stops at 0 without asking. With prices 100, 200, 400 and 800
// and 500 chips, a start at 3 ends at 2 if no other rule closes that bet.
std::int32_t UIBetChange::HighestFrom(std::int32_t index) const {
    while (index > 0 && !CanSwitchToBet(index)) --index;
    return index;
}

bool UIBetChange::IsHigherRollerTerm() const {
    const auto event = EventDataManager::GetRootParam(EventParamNameType::ID::EVT_ID_HIGH_ROLLER);
    return EventScheduleManager::IsValid(event.termID());
}

bool UIBetChange::CanDisplayHighRollerTimeLeft() const {
    return !isFreeSpinTime_ && IsHigherRollerTerm() && CanApplyFreeGemHigherMaxBetToCurSpin();
}

bool UIBetChange::CanDisplayHigherMaxBetUnlockButton() const {
    const auto& stage = Work::slotStageInfo();
    if (CanDisplayHighRollerTimeLeft() || isHigherMaxBetUnlocked_ || isFreeSpinTime_) return false;
    if (bonusGameBetIndex_) return false;
    if (stage->isFreeMaxBetMission() || stage->curRestrictionType() == SlotMissionRestrictType::ID::MAX_BET)
        return false;
    // The offer appears only if the chips cover at least one higher bet. As prices rise along the
    // list, they then cover the first one, which is the bet that OnClickHigherMaxBetButton selects
    // without a check of its own.
    const std::int64_t chips = Work::chip()->GetChipInCurrentScene();
    return std::ranges::any_of(
        betList_, [&](const BetParam& bet) { return bet.higherMaxBet() && bet.price() <= chips; });
}

// ---- Choosing

void UIBetChange::IncreaseBet() {
    // Closed bets are skipped, and if none above is open the choice stays as it is.
    for (std::int32_t index = curBetIndex_ + 1; IsInside(index); ++index) {
        if (CanSwitchToBet(index)) return set_curBetIndex(index);
    }
}

void UIBetChange::DecreaseBet() {
    if (curBetIndex_ > 0) set_curBetIndex(HighestFrom(curBetIndex_ - 1));
}

// During the event for high rollers the first press goes to the highest bet without gems, and the second one
// on from there.
void UIBetChange::SetMaxBet() {
    // With the highest bet without gems at index 3, a press at 1 aims for 3 and a press at 3 aims
    // for the end of the list. Outside the event each press aims for the end. HighestFrom may
    // lower either target.
    const bool isFirst = IsHigherRollerTerm() && curBetIndex_ < GetMaxBetIndex(BetType::ID::DEFAULT_MAX_BET);
    set_curBetIndex(
        GetEnableMaxBetIndex(isFirst ? BetType::ID::DEFAULT_MAX_BET : BetType::ID::HIGHER_MAX_BET));
}

// The bet of a bonus game that waits is given up only by hand: the next spin would play it for less.
void UIBetChange::SetEnableMaxBet(BetType::ID betType) {
    // The index is compared with an optional, which is unequal to every index while it is empty,
    // so this holds only when a bonus game waits on this very bet. The redraw is still needed,
    // since chips or gems may have changed.
    if (curBetIndex_ == bonusGameBetIndex_) return UpdateUI();
    // Taking the smaller index first means that this can lower the bet but not raise it: from 5
    // with a limit of 3 the search starts at 3, from 2 it starts at 2.
    set_curBetIndex(HighestFrom(std::min(curBetIndex_, GetMaxBetIndex(betType))));
}

void UIBetChange::OnClickHigherMaxBetButton() {
    const auto first = std::ranges::find_if(betList_, [](const BetParam& bet) { return bet.higherMaxBet(); });
    if (first != betList_.end()) set_curBetIndex(static_cast<std::int32_t>(first - betList_.begin()));
}

void UIBetChange::EnableButtons(bool enable) {
    isButtonEnabled_ = enable;
    UpdateUI();
}

void UIBetChange::KeepForBonusGame(bool isWaiting) {
    // Remembers the bet chosen at this moment, so it must be called before the index moves away
    // from the bet of the bonus game.
    bonusGameBetIndex_ = isWaiting ? std::optional(curBetIndex_) : std::nullopt;
    UpdateUI();
}

void UIBetChange::SetFreeSpinState(bool isFree) {
    isFreeSpinTime_ = isFree;
    UpdateUI();
}

// ---- What the player sees

void UIBetChange::UpdateUI() {
    if (!Work::instance()) return;
    NotifyChipWarning();
    UpdatePopUps();
    UpdateButtons();
    UpdateUnlockButton();
    const bool isHighRoller = CanDisplayHighRollerTimeLeft();
    // The sign of a bonus game that waits has the same place.
    SafeSetActive(highRollerTimeLeft_, isHighRoller && curBetIndex_ != bonusGameBetIndex_);
    if (isHighRoller) isHigherMaxBetUnlocked_ = true;
    SafeSetActive(chipDeleteLine_, Work::slotStageInfo()->IsInComeBossReel());
}

void UIBetChange::NotifyChipWarning() const {
    constexpr std::int64_t ENOUGH = 1000;
    const std::int64_t price = Work::slotStageInfo()->isBonusStage() ? 0 : GetBetPrice();
    // Reports how many whole spins the chips pay for: 950 chips at a price of 100 give 9. A spin
    // without a price reports ENOUGH, which also avoids a division by zero.
    Work::slot()->NotifyChipWarning(price < 1 ? ENOUGH : Work::chip()->GetChipInCurrentScene() / price);
}

void UIBetChange::UpdatePopUps() {
    // The signs for a coupon, for gems and for the maximum exclude one another: the first two need
    // a higher bet and differ by the coupon, the last needs a bet that is not higher.
    const bool isHigher = CurBet().higherMaxBet(), isPaidByCoupon = CanApplyFreeGemHigherMaxBetToCurSpin();
    const bool isMax = !isHigher && curBetIndex_ == GetMaxBetIndex(BetType::ID::DEFAULT_MAX_BET);
    SafeSetActive(highRollerPopup_, isHigher && isPaidByCoupon);
    SafeSetActive(higherMaxBetPopUp_, isHigher && !isPaidByCoupon);
    SafeSetActive(maxBetPopUp_, isMax);
    SafeSetActive(bonusGamePopUp_, curBetIndex_ == bonusGameBetIndex_);
    if (isHigher && !isPaidByCoupon) {
        // Unlike GetRequiredGemPerSpinForBet this keeps the usual number in the boss reel, where
        // the line across it is shown instead.
        const std::int64_t gems = isFreeSpinTime_ ? 0 : CurBet().gemPerSpinOnHigherMaxBet();
        higherMaxBetPopUpGemCntLabel_->SetText(std::to_string(gems) + " /");
        SafeSetActive(gemCountDeleteLine_, Work::slotStageInfo()->IsInComeBossReel());
    }
    if (isMax) {
        const bool isFree = Work::slotStageInfo()->isFreeMaxBetMission();
        maxBetPopUpLabel_->SetText(
            MsgManager::GetText(isFree ? "MSG_ID_GAME_FREE_MAX_BET" : "MSG_ID_GAME_MAX_BET"));
    }
}

void UIBetChange::UpdateButtons() {
    using enum Button::BUTTON_STATE;
    const bool canUse = isButtonEnabled_ && !isFreeSpinTime_;
    // On the last bet the next index lies outside the list, which CanSwitchToBet refuses, so the
    // upper buttons close there without a case of their own.
    const auto up = canUse && CanSwitchToBet(curBetIndex_ + 1) ? NORMAL : PROHIBIT;
    // The way down is closed only while the waiting bet can be paid in both chips and gems; a
    // player short of either may go lower.
    const bool rests = curBetIndex_ == bonusGameBetIndex_ &&
                       Work::chip()->GetChipInCurrentScene() >= GetBetPrice() &&
                       Work::gem()->CanPay(GetRequiredGemPerSpinForBet());
    const auto down = canUse && !rests && curBetIndex_ > 0 ? NORMAL : PROHIBIT;
    SetButtonState(betMaxButton_, up);
    SetButtonState(betIncreaseButton_, up);
    SetButtonState(betMinButton_, down);
    SetButtonState(betDecreaseButton_, down);
}

void UIBetChange::UpdateUnlockButton() {
    const ObjectRef place = &unlockHigherMaxBetBtn_->object();
    const bool isShown = CanDisplayHigherMaxBetUnlockButton();
    place->SetActive(isShown);
    // Past this point a higher bet is known to exist, because the button is shown only when one
    // can be paid, so the iterator below can be used without a check against the end.
    if (!isShown) return;
    const auto first = std::ranges::find_if(betList_, [](const BetParam& bet) { return bet.higherMaxBet(); });
    SafeGetComponentInChildren<Label>(place, "price")
        ->SetText(MsgManager::ToSIPrefixStr(first->price(), SIPrefixParameter::GetIntDigitsOnly));
    SafeGetComponentInChildren<Label>(place, "gems")
        ->SetText(std::to_string(first->gemPerSpinOnHigherMaxBet()) + " /");
    EnableWithSetBool(GetAnimator(place), "shine", isButtonEnabled_);
    SetButtonState(unlockHigherMaxBetBtn_,
                   isButtonEnabled_ ? Button::BUTTON_STATE::NORMAL : Button::BUTTON_STATE::PROHIBIT);
}

void UIBetChange::SetButtonState(const Ref<Button>& button, Button::BUTTON_STATE state) {
    if (state == Button::BUTTON_STATE::NORMAL) button->SetStateToNormal();
    if (state == Button::BUTTON_STATE::PUSH) button->SetStateToPush();
    if (state == Button::BUTTON_STATE::PROHIBIT)
        button->SetStateToProhibit(true, ButtonProhibitSource::ID::CONTROL_MANAGER);
}

}  // namespace Kd521
