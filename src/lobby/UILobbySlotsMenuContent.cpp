#include "lobby/UILobbySlotsMenuContent.h"

#include "app/sound/SoundManager.h"
#include "core/CollisionLinker.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/lobby/RododiviDataManager.h"
#include "data/player/WorkPlayer.h"
#include "data/player/WorkUserInfo.h"
#include "data/slot/SlotBetDataManager.h"
#include "data/slot/SlotMachineDataManager.h"
#include "data/store/VIPDataManager.h"
#include "engine/FieldReader.h"
#include "ui/widget/AnimatorExtension.h"
#include "ui/widget/UISimpleScrollView.h"

namespace Kd521 {

REGISTER_COMPONENT(UILobbySlotsMenuContent)

namespace {

constexpr engine::Color LOCKED{169 / 255.F, 169 / 255.F, 169 / 255.F, 1};
constexpr engine::Color VIP_PLATE{140 / 255.F, 70 / 255.F, 70 / 255.F, 1};

std::string Short(std::int64_t number) {
    return MsgManager::ToSIPrefixStr(number, SIPrefixParameter::GetIntDigitsOnly);
}

}  // namespace

void UILobbySlotsMenuContent::InitContent(const std::string& slotID, UISimpleScrollView& list) {
    slotID_ = slotID;
    const SlotMachineParam machine = SlotMachineDataManager::GetSlotMachineParam(slotID);
    const bool isOpen = RododiviDataManager::IsOpen(machine, Work::userInfo()->stage());
    const bool isOpenForNow = !machine.basic().termID().empty() && RododiviDataManager::IsOpenWithTerm(machine);
    SetBets(machine);
    vipObject_->SetActive(machine.basic().isVipSlot() && !isOpenForNow);
    specialOpenNotice_->SetActive(isOpenForNow);
    for (const auto& button : {playButton_, unlockButton_}) {
        CollisionLinker::Add(&button->object(), &list.dragScrollView()->object(), list.dragScrollCollider());
    }
    if (machine.basic().isVipSlot()) {
        contentPlate_->SetSprite("plate01");
        contentPlate_->SetColor(VIP_PLATE);
    }
    SetButtons(machine, isOpen);
    SetLock(machine, isOpen);
    slotIcon_->SetSprite(machine.basic().sprite());
    newIcon->SetNewIconActive(slotID, true);
    for (const auto& name : {slotNameLabel_, slotNameLabelLocked}) {
        name->SetText(MsgManager::GetText(machine.basic().titleMessageID(), MsgType::ID::MSG_TYPE_GAME));
    }
    slotNameLabel_->object().SetActive(isOpen);
    slotNameLabelLocked->object().SetActive(!isOpen);
}

void UILobbySlotsMenuContent::SetBets(const SlotMachineParam& machine) {
    const BetListParam bets = SlotBetDataManager::GetSlotBetListParam(machine.bet());
    maxBetLabel_->SetText(Short(bets.higherMaxBet().price()));
    minBetLabel_->SetText(Short(bets.minBet().price()));
}

void UILobbySlotsMenuContent::SetButtons(const SlotMachineParam& machine, bool isOpen) {
    unlockButton_->object().SetActive(false);
    if (isOpen) return;
    playButtonCollider_->SetEnabled(false);
    if (machine.basic().isVipSlot()) {
        slotIcon_->SetColor(LOCKED);
        playButtonSprite->SetSprite("button03_Off");
    } else if (machine.ExistsUnlockSlotMachineWithGemUserFlag()) {
        ShowUnlockButton(machine);
    }
}

void UILobbySlotsMenuContent::ShowUnlockButton(const SlotMachineParam& machine) {
    slotIcon_->SetColor(LOCKED);
    unlockButton_->object().SetActive(true);
    unlockGemLabel_->SetText(MsgManager::ToCommaSeparatedStr(machine.basic().unlockGemCount()));
    EnableWithSetTrigger(GetAnimator(&unlockButton_->object()), "shine");
}

void UILobbySlotsMenuContent::SetLock(const SlotMachineParam& machine, bool isOpen) {
    const bool isVip = machine.basic().isVipSlot();
    lockObject_->SetActive(isVip ? Work::player()->vipLevel() < machine.basic().requireVipRank() : !isOpen);
    lockConditionLabel_->object().SetActive(!isVip);
    lockValueLavel_->object().SetActive(!isVip);
    if (isVip) {
        const auto rank = VIPDataManager::GetRankParam(machine.basic().requireVipRank());
        if (rank && !rank.isEmpty()) vipRankIcon_->SetSprite(rank.iconName());
        return;
    }
    lockConditionLabel_->SetText(MsgManager::GetText("MSG_ID_GAME_COMMON_STAGE", MsgType::ID::MSG_TYPE_GAME));
    lockValueLavel_->SetText(Short(machine.basic().openStageNum()));
}

void UILobbySlotsMenuContent::OnUnlockSlotMachine() {
    SoundManager::Play("SD_WIN01");
    unlockButton_->Disable(true);
    unlockButton_->object().SetActive(false);
    lockObject_->SetActive(false);
    slotIcon_->SetColor(engine::Color(1));
    playButtonCollider_->SetEnabled(true);
    slotNameLabel_->object().SetActive(true);
    slotNameLabelLocked->object().SetActive(false);
}

}  // namespace Kd521
