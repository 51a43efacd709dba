/*
 * Fills the card of one slot machine and keeps its look in step with whether the machine is open.
 * InitContent loads the machine's data first, since the other methods read it, then sets the texts
 * that stay and leaves all that depends on the state to ShowState. That runs once at the start,
 * again when the watched state changes, and directly after an unlocking. Pieces that a hall card
 * lacks are checked before use.
 */
#include "lobby/UILobbySlotsMenuContent.h"

#include "app/sound/SoundManager.h"
#include "core/EachSecond.h"
#include "core/SoundNames.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/lobby/RododiviDataManager.h"
#include "data/player/WorkUserInfo.h"
#include "data/slot/SlotBetDataManager.h"
#include "data/slot/SlotMachineDataManager.h"
#include "data/store/VIPDataManager.h"
#include "engine/FieldReader.h"
#include "engine/Reactive.h"
#include "lobby/SlotIcon.h"
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd521 {

REGISTER_COMPONENT(UILobbySlotsMenuContent)

namespace {

constexpr Color LOCKED{169 / 255.F, 169 / 255.F, 169 / 255.F, 1};
constexpr Color VIP_PLATE{140 / 255.F, 70 / 255.F, 70 / 255.F, 1};

std::string Short(std::int64_t number) {
    return MsgManager::ToSIPrefixStr(number, SIPrefixParameter::GetIntDigitsOnly);
}

}  // namespace

// ---- The machine

void UILobbySlotsMenuContent::InitContent(const std::string& slotID) {
    slotID_ = slotID;
    machine_ = SlotMachineDataManager::GetSlotMachineParam(slotID);
    // Kept before ShowState can put the sprite of the locked button in its place, as it is needed
    // again when the machine opens.
    if (playButtonSprite) playSprite_ = playButtonSprite->sprite();
    // Both labels get the same name, because ShowState swaps one for the other.
    for (const auto& name : {slotNameLabel_, slotNameLabelLocked}) {
        name->SetText(MsgManager::GetText(machine_.basic().titleMessageID()));
    }
    if (contentPlate_)
        SetSlotIconAsync(slotIcon_, machine_.basic());
    else
        slotIcon_->SetSprite(machine_.basic().sprite());  // the hall has cards of its own
    SetBets();
    SetVip();
    SetLockCondition();
    unlockGemLabel_->SetText(MsgManager::ToCommaSeparatedStr(machine_.basic().unlockGemCount()));
    // Holds its own copy of the machine, and gives closed when Work is gone, before anything is
    // read from it.
    const auto isOpen = [machine = machine_] {
        return Work::instance() && RododiviDataManager::IsOpen(machine, Work::userInfo()->stage());
    };
    ShowState(isOpen());
    // The watcher may ask often, but the condition is worked out only when a new second begins; in
    // between the last answer is given. A change can therefore show up to about a second late.
    const auto look = [isOpen, second = EachSecond(), isOpenNow = isOpen()]() mutable {
        if (second.Begins()) isOpenNow = isOpen();
        return isOpenNow;
    };
    Watch(*this, look, true).Subscribe([this](bool isOpenNow) { ShowState(isOpenNow); });
}

void UILobbySlotsMenuContent::SetBets() {
    const BetListParam bets = SlotBetDataManager::GetSlotBetListParam(machine_.bet());
    if (maxBetLabel_) maxBetLabel_->SetText(Short(bets.higherMaxBet().price()));
    if (minBetLabel_) minBetLabel_->SetText(Short(bets.minBet().price()));
}

void UILobbySlotsMenuContent::SetVip() {
    if (!machine_.basic().isVipSlot()) return;
    if (contentPlate_) {
        contentPlate_->SetSprite("plate01");
        contentPlate_->SetColor(VIP_PLATE);
    }
    const auto rank = VIPDataManager::GetRankParam(machine_.basic().requireVipRank());
    // Without a rank the icon stays as the template has it.
    if (rank && !rank.isEmpty()) vipRankIcon_->SetSprite(rank.iconName());
}

void UILobbySlotsMenuContent::SetLockCondition() {
    // A VIP machine opens by rank and not by stage, so both labels are hidden for it.
    const bool isByStage = !machine_.basic().isVipSlot();
    lockConditionLabel_->object().SetActive(isByStage);
    lockValueLavel_->object().SetActive(isByStage);
    lockConditionLabel_->SetText(MsgManager::GetText("MSG_ID_GAME_COMMON_STAGE"));
    lockValueLavel_->SetText(Short(machine_.basic().openStageNum()));
}

// ---- Open or locked

void UILobbySlotsMenuContent::ShowState(bool isOpen) {
    const SlotBasicParam basic = machine_.basic();
    // Needs a term of its own that is open now. Then the special notice takes the place of the VIP
    // sign, so the two are never seen together.
    const bool isOpenForNow = !basic.termID().empty() && RododiviDataManager::IsOpenWithTerm(machine_);
    // Gems are offered only for a closed machine that is not for VIPs and has a flag to record the
    // unlocking. Such a card shows the lock, a grey icon, the locked name and a shining unlock
    // button; once open, all four go.
    const bool isForGems = !isOpen && !basic.isVipSlot() && machine_.ExistsUnlockSlotMachineWithGemUserFlag();
    vipObject_->SetActive(basic.isVipSlot() && !isOpenForNow);
    specialOpenNotice_->SetActive(isOpenForNow);
    lockObject_->SetActive(!isOpen);
    slotIcon_->SetColor(isOpen ? Color(1) : LOCKED);
    slotNameLabel_->object().SetActive(isOpen);
    slotNameLabelLocked->object().SetActive(!isOpen);
    if (newIcon) newIcon->SetNewIconActive(slotID_, true);

    if (playButtonCollider_) playButtonCollider_->SetEnabled(isOpen);
    if (playButtonSprite) playButtonSprite->SetSprite(isOpen ? playSprite_ : "button03_Off");
    unlockButton_->object().SetActive(isForGems);
    if (isForGems) EnableWithSetTrigger(GetAnimator(&unlockButton_->object()), "shine");
}

void UILobbySlotsMenuContent::OnUnlockSlotMachine() {
    SoundManager::Play(SEName::Win01);
    unlockButton_->Disable(true);
    // Shows the machine as open at once, without waiting for the next check, and hides the unlock
    // button with it.
    ShowState(true);
}

}  // namespace Kd521
