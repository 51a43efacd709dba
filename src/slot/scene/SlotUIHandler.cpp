/*
 * Runs the controls of the slot scene: it keeps the chosen bet as an index into the machine's bet
 * list, switches buttons between usable and greyed, and writes the numbers for bets, wins and free
 * spins. Init has to come first, as it supplies the handler and the bets that the other methods
 * lean on. Bet moves end in ChangeBet, which limits the index and rewrites the price, while
 * presses for spin, auto and fast go on to the SlotHandler.
 */
#include "slot/scene/SlotUIHandler.h"

#include "data/MsgManager.h"
#include "data/Work.h"
#include "engine/FieldReader.h"
#include "engine/ui/Sprite.h"
#include "slot/rules/SlotBetDataManager.h"
#include "slot/rules/WorkSlot.h"
#include "slot/scene/SlotHandler.h"
#include "slot/scene/SlotUtil.h"
#include "store/WorkChip.h"

namespace Kd521 {

REGISTER_COMPONENT(SlotUIHandler)
REGISTER_COMPONENT(UIScaleMissionProgressWithGemEverySpinToggleButton)

void SlotUIHandler::Init(SlotHandler& handler, SlotMissionHandler& missionHandler, bool isReturnBonus, bool isAutoSpin,
                         bool isFastSpin) {
    handler_ = &handler;
    isAuto_ = isAutoSpin;
    isFast_ = isFastSpin;
    // The list must be in place before ChangeBet(0), which fits the index to its length and shows
    // the price.
    bets_ = SlotBetDataManager::GetSlotBetListParam(handler.machine().bet()).bets();
    ChangeBet(0);
    UpdateBetChange(isReturnBonus ? SlotPanelState::ID::SPIN : SlotPanelState::ID::STOP);
    freeSpins_->SetActive(false);
}

// ---- Bets

BetParam SlotUIHandler::GetBet() const { return bets_.empty() ? BetParam() : bets_[static_cast<std::size_t>(bet_)]; }

std::int64_t SlotUIHandler::GetBetPrice(FreeSpinState::ID state, bool isBonusStage, bool isComeBossReel) const {
    // The ors bind tighter than the question mark, so one of the three conditions is enough to
    // make the spin cost 0.
    return state == FreeSpinState::ID::FREE || isBonusStage || isComeBossReel ? 0 : GetBet().price();
}

std::int64_t SlotUIHandler::GetRequiredGemPerSpinForBet() const {
    return GetBet().higherMaxBet() ? GetBet().gemPerSpinOnHigherMaxBet() : 0;
}

void SlotUIHandler::SetLastPlayBet(const BetParam& param) {
    // A price that is not in the list leaves the bet as it was; if two bets share the price, the
    // later one wins.
    for (std::int32_t i = 0; i < std::ssize(bets_); ++i) {
        if (bets_[static_cast<std::size_t>(i)].price() == param.price()) bet_ = i;
    }
    ChangeBet(0);
}

void SlotUIHandler::ChangeBet(std::int32_t steps) {
    // With 5 bets, a step up from index 4 gives 5 and is cut back to 4. The inner max keeps the
    // upper limit at 0 for an empty list, since clamp needs limits in order.
    bet_ = std::clamp(bet_ + steps, 0, std::max(static_cast<std::int32_t>(bets_.size()) - 1, 0));
    betLabel_->SetText(MsgManager::ToCommaSeparatedStr(GetBet().price()));
    Work::slot()->NotifyChipWarning();
}

// With prices 100, 200 and 500 and 250 chips, index 2 drops to 1 and stops. Index 0 is kept even
// if it does not suit.
void SlotUIHandler::LowerBet(bool withGems) {
    const auto suits = [&] {
        return GetBet().price() <= Work::chip()->GetChipInCurrentScene() && (withGems || !GetBet().higherMaxBet());
    };
    while (bet_ > 0 && !suits()) ChangeBet(-1);
}

void SlotUIHandler::UpdateBetChange(SlotPanelState::ID spinState) {
    SetUsable(more_, spinState == SlotPanelState::ID::STOP);
    SetUsable(less_, spinState == SlotPanelState::ID::STOP);
}

// ---- Buttons

void SlotUIHandler::SetUsable(const ObjectRef& button, bool isUsable) {
    if (const auto collider = button->GetComponent<engine::BoxCollider>()) collider->SetEnabled(isUsable);
    if (const auto sprite = button->GetComponent<engine::Sprite>()) sprite->SetAlpha(isUsable ? 1 : 0.5F);
}

void SlotUIHandler::SetSpinButtonUse(bool isEnable) {
    // During auto spin the spin button stays greyed even when the others come back.
    SetUsable(spin_, isEnable && !isAuto_);
    SetUsable(auto_, isEnable);
    SetUsable(fast_, isEnable);
}

void SlotUIHandler::OnEnoughChip() {
    // Cleared first, or SetSpinButtonUse would leave the spin button greyed.
    isAuto_ = false;
    SetSpinButtonUse(true);
}

void SlotUIHandler::SpinOrStop() {
    if (handler_->machineState() == SlotMachineState::ID::IDLE)
        handler_->Spin();
    else
        handler_->Stop();
}

void SlotUIHandler::ToggleAuto() {
    // Flipped before the call, so the handler receives the new state.
    isAuto_ = !isAuto_;
    handler_->AutoSpin(isAuto_);
}

void SlotUIHandler::ToggleFast() {
    isFast_ = !isFast_;
    isFast_ ? handler_->FastStart() : handler_->FastEnd();
}

void SlotUIHandler::GoHome() { Work::slot()->ToOtherSceneEndPocessing(SlotUtil::GetReturnLobbySceneID()); }

// ---- Numbers

void SlotUIHandler::RemoveWinChip(std::int64_t chip) { winLabel_->SetText(MsgManager::ToCommaSeparatedStr(chip)); }
void SlotUIHandler::SetFreeSpinCount(std::int32_t count) { freeSpinLabel_->SetText(std::to_string(count)); }

}  // namespace Kd521
