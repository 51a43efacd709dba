/*
 * Lists the machines of free play and handles the taps on their two buttons, play and unlock. Each
 * cell of the scroll view gets a copy of the row form, which fills itself and is then bound to the
 * handlers. The handlers take what they need as arguments, so a card outside this window can use
 * them too, with an empty onPlay. Playing goes through a check of the lock to a change of scene;
 * unlocking goes through the price and a confirmation to a request to the server.
 */
#include "lobby/UILobbySlotsMenuWindow.h"

#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/lobby/RododiviDataManager.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/player/FlagDataManager.h"
#include "data/player/WorkFlag.h"
#include "data/player/WorkUserInfo.h"
#include "data/slot/SlotMachineDataManager.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "data/store/VIPDataManager.h"
#include "data/store/WorkGem.h"
#include "engine/FieldReader.h"
#include "lobby/UILobbySlotsMenuContent.h"
#include "net/GameConnectionManager.h"
#include "store/UIChipStoreWindow.h"
#include "store/UIGemConfirmWindow.h"
#include "ui/dialog/UISimpleMessageWindow.h"
#include "ui/dialog/UIWaitForOrderWindow.h"
#include "ui/window/BoardManager.h"

namespace Kd384 {

REGISTER_COMPONENT(UILobbySlotsMenuWindow)

namespace {

// Names the condition that a locked machine waits for: the stage number, say 12, put into the
// stage text, or the name of the required rank for a VIP machine.
std::string WhatOpens(const SlotBasicParam& machine) {
    if (!machine.isVipSlot())
        return MsgManager::ReplaceNum(MsgManager::GetText("MSG_ID_GAME_LOBBY_LOCK_TEXT"),
                                      machine.openStageNum());
    return MsgManager::ReplaceName(MsgManager::GetText("MSG_ID_GAME_LOBBY_LOCK_VIP"),
                                   VIPDataManager::GetRankParam(machine.requireVipRank()).name());
}

}  // namespace

// ---- The list

void UILobbySlotsMenuWindow::CreateUI(Callback<> onClose) {
    const auto window = UICommonWindow::CreateUI<UILobbySlotsMenuWindow>(WINDOW_NAME, {}, std::move(onClose));
    if (!window) return;
    window->normalSlotsScrollView_->AllocateGrid(
        SlotMachineDataManager::GetAllEnableFreePlaySlotIDs(), [window](const EventBase& event) {
            window->AddContent(*UISimpleScrollView::Location::ToLocation(event));
        });
}

void UILobbySlotsMenuWindow::AddContent(const UISimpleScrollView::Location& cell) {
    const ObjectRef row = AddCopy(*freeSlotForm_, cell.location());
    row->SetName(cell.id);
    row->SetActive(true);
    const auto content = row->GetComponent<UILobbySlotsMenuContent>();
    content->InitContent(cell.id);
    // A drag that begins on a button has to move the list as well, or the buttons would block
    // scrolling.
    for (const auto& button : {content->playButton(), content->unlockButton()})
        normalSlotsScrollView_->DragWith(&button->object());
    BindButtons(content, Callback<>(this, [](UILobbySlotsMenuWindow& window) { window.Close(); }));
}

void UILobbySlotsMenuWindow::BindButtons(const Ref<UILobbySlotsMenuContent>& content,
                                         const Callback<>& onPlay) {
    // Keeps the ID by value, so the play button does not depend on the row's content later.
    content->playButton()->AddDeleTriggerEvent(
        [slotID = content->slotID(), onPlay] { OnClickPlayButton(slotID, onPlay); });
    content->unlockButton()->AddDeleTriggerEvent([content] { OnClickUnlockButton(content); });
}

void UILobbySlotsMenuWindow::OnClickPlayButton(const std::string& slotID, const Callback<>& onPlay) {
    // Some windows leave the cards of the hall beside them open to touches.
    if (!onPlay && BoardManager::ExistOpeningWindow()) return;
    const SlotMachineParam machine = SlotMachineDataManager::GetSlotMachineParam(slotID);
    // Asked again at the tap, since the card's look can lag behind and a hall card can be tapped
    // while locked. The player is then told what opens the machine.
    if (!RododiviDataManager::IsOpen(machine, Work::userInfo()->stage())) {
        UISimpleMessageWindow::CreateUI({.text = WhatOpens(machine.basic())});
        return;
    }
    // Free play is set for this machine before the scene changes. onPlay, which closes the list
    // when the tap came from there, runs before the waiting window opens.
    Work::slotStageInfo()->StartFreePlayMode(slotID);
    onPlay();
    UIWaitForOrderWindow::CreateUI(false, true);
    Work::lobby()->ChangeGameSceneDirect(slotID, [](bool isSuccess) {
        // Only a failed change closes the waiting window here, so that the player can go on in the
        // lobby.
        if (!isSuccess) UIWaitForOrderWindow::CloseUI();
    });
}

// ---- Opening a machine early

void UILobbySlotsMenuWindow::OnClickUnlockButton(const Ref<UILobbySlotsMenuContent>& content) {
    const SlotMachineParam machine = SlotMachineDataManager::GetSlotMachineParam(content->slotID());
    const std::int64_t price = machine.basic().unlockGemCount();
    // Too few gems lead to the gem store, and the unlocking ends there; the player has to tap
    // again after buying.
    if (!Work::gem()->CanPay(price)) {
        UIGemStoreWindow::CreateUI(ShopSaleStatus::Unknown, {}, true);
        return;
    }
    // Shows the gems before and after: with 500 in both counts and a price of 120, the second
    // number is 380. Nothing is paid until the player confirms.
    UIGemConfirmWindow::CreateUI(MsgManager::GetText("MSG_ID_GAME_GEM_MODAL_WINDOW"),
                                 Work::gem()->displayNum(), Work::gem()->TotalSubtractedBuffer() - price,
                                 [content, machine] { UnlockSlotMachineWithGem(content, machine); });
}

void UILobbySlotsMenuWindow::UnlockSlotMachineWithGem(const Ref<UILobbySlotsMenuContent>& content,
                                                      const SlotMachineParam& machine) {
    const UserFlagID::ID flag = machine.GetUnlockSlotMachineWithGemUserFlagID();
    // Without a flag there is nothing to unlock, and with the flag set it has been done already;
    // both end before any gems are taken.
    if (flag == UserFlagID::ID::USER_FLAG_NULL || Work::flag()->GetFlag(flag)) return;
    const std::int64_t price = machine.basic().unlockGemCount();
    // The gems are taken on the client before the request goes out; if that fails, nothing is
    // sent.
    if (!Work::gem()->Pay(price)) return;
    UIWaitForOrderWindow::CreateUI(false, true);
    GameConnectionManager::UnlockSlotMachineWithGem(
        machine.slotID(), price, FlagDataManager::GetFlagBit(flag),
        [content, flag](const GameResponseParam& answer) {
            // A missing answer counts as a failure, just like one with an error.
            const bool isUnlocked = answer && !answer.isError();
            if (isUnlocked) Work::userInfo()->SetUserInfo(answer.result<UserDataParam>());
            // Done after a failure too, so that the client's count follows the server's and not
            // the payment made above. On success the new user data is taken in first.
            Work::gem()->InitClientGemWithServerGem();
            UIWaitForOrderWindow::CloseUI();
            if (!isUnlocked) return;
            // The flag is set on the client only now, so a failed request leaves the machine open
            // to another try.
            Work::flag()->SetFlagOnlyClient(flag, true);
            // The row may be gone by the time the answer comes; the flag is set all the same.
            if (content) content->OnUnlockSlotMachine();
        });
}

}  // namespace Kd384
