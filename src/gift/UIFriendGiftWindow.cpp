/*
 * Shows a window in which the player collects chips sent by friends and then sends chips to
 * friends, or goes straight to sending when opened send-only. UpdateInit picks the way in.
 * GoOnToSending hides the window, and OpenSendViewAsync may load the friend list before
 * ShowSendView brings it back. isCollectMode_ tells view() which part the amounts and the flying
 * chips belong to, so it must change before anything is written for sending. LetChipsFlyAsync
 * plays the same animation for both directions and releases the acting buffers that it is given.
 */
#include "gift/UIFriendGiftWindow.h"

#include "app/sound/SoundManager.h"
#include "core/SoundNames.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/gift/GiftDataManager.h"
#include "data/gift/WorkGift.h"
#include "data/player/WhoPlays.h"
#include "data/player/WorkFlag.h"
#include "data/social/WorkFriendList.h"
#include "data/store/VIPDataManager.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkExpVip.h"
#include "engine/FieldReader.h"
#include "engine/ui/Sprite.h"
#include "net/GameConnectionManager.h"
#include "ui/dialog/UISimpleMessageWindow.h"
#include "ui/dialog/UIWaitForOrderWindow.h"
#include "ui/widget/motion/UICoinFactoryEffect.h"

namespace Kd521 {

REGISTER_COMPONENT(UIFriendGiftWindow)

void UIFriendGiftWindow::CreateUI(bool isSendOnly, std::int32_t nestingPanelNo, const Callback<>& onClose) {
    const auto window = UICommonWindow::CreateUI<UIFriendGiftWindow>(
        WINDOW_NAME, {.nestingPanelNo = nestingPanelNo}, onClose);
    // Must be set before UpdateInit runs, which chooses the first view by it.
    if (window) window->isSendOnly_ = isSendOnly;
}

void UIFriendGiftWindow::UpdateInit() {
    UICommonWindow::UpdateInit();
    // Hidden until a view asks for it: the collect view does not, so its way on is the collect
    // button.
    HideCloseButton();
    if (!isSendOnly_) return OpenCollectView();
    if (Work::gift()->canSendFriendGifts()) return GoOnToSending(false);
    viewHandler_->EnableView(viewHandler_->GetView("AlreadySent"));
    counter_->SetActive(false);
    ShowCloseButton({this, &UIFriendGiftWindow::Close});
}

// ---- Chips from friends

void UIFriendGiftWindow::OpenCollectView() {
    if (!Work::gift()->canCollectFriendGifts()) return GoOnToSending(false);
    viewHandler_->EnableView(viewHandler_->GetView("CollectView"));
    ShowAmounts(Work::chip()->GetActingBuffer(WorkGift::FROM_FRIENDS));
    std::string names;
    for (const UserIDNameDataParam& sender : Work::gift()->getChipsFriendNameParamList()) {
        // Two senders Ann and Bob give "・Ann", a line break and "・Bob".
        names += (names.empty() ? "・" : "\n・") + sender.name();
    }
    if (const auto label = SafeGetComponentInChildren<Label>(&object(), "FriendsLabel"))
        label->SetText(names);
    collectButton_->SetDeleTemproaryTriggerEvent({this, &UIFriendGiftWindow::OnCollect});
}

void UIFriendGiftWindow::OnCollect() {
    // Locked first, so that a second tap cannot start the animation again while the chips are
    // flying.
    collectButton_->Disable(true);
    Work::gift()->set_getChipsFriendNameParamList({});
    LetChipsFlyAsync({WorkGift::FROM_FRIENDS, WorkGift::FROM_FRIENDS_BONUS},
                     {this, [](UIFriendGiftWindow& window) { window.GoOnToSending(true); }});
}

// ---- Chips for friends

void UIFriendGiftWindow::GoOnToSending(bool withSound) {
    // Hidden while the friend list may still be loading; ShowSendView makes it visible again.
    windowLocator_->SetActive(false);
    isCollectMode_ = false;
    if (Work::gift()->canSendFriendGifts())
        OpenSendViewAsync(withSound);
    else
        Close();
}

// In the first moments in the lobby only the number of friends is known.
Task<void> UIFriendGiftWindow::OpenSendViewAsync(bool withSound) {
    // An empty list counts as known only if the first count was 0 too. With a first count of 5 and
    // no friends loaded yet, the list is fetched below.
    const bool isListKnown = Work::friends()->HasFriends() || Work::friends()->GetFirstFriendCount() == 0;
    if (!Work::friends()->IsInitUpdate || !isListKnown) {
        UIWaitForOrderWindow::CreateUI();
        const bool isUpdated = co_await Work::friends()->UpdateFriendListAsync(
            WhoPlays::IsFacebookAccountPlay(), ObjectRef(&object()));
        UIWaitForOrderWindow::CloseUI();
        // The window can be closed during the wait, so no member may be touched before this check.
        if (!alive()) co_return;
        if (!isUpdated) co_return Close();
    }
    if (!Work::friends()->HasFriends()) {
        // The message answers a player who asked to send; after collecting, the window just
        // closes.
        if (isSendOnly_) UISimpleMessageWindow::CreateUIFromMsgID({.text = "MSG_ID_GAME_GIFT_NO_FRIENDS"});
        co_return Close();
    }
    ShowSendView(withSound);
}

void UIFriendGiftWindow::ShowSendView(bool withSound) {
    windowLocator_->SetActive(true);
    viewHandler_->EnableView(viewHandler_->GetView("SendView"));
    ShowCloseButton({this, &UIFriendGiftWindow::OnCancel});
    // The 64-bit count makes the product below 64-bit as well: 1,000 chips for each of 12 friends
    // give a base of 12,000.
    const auto friends = static_cast<std::int64_t>(Work::gift()->GetSendableSearchIDs().size());
    ShowAmounts(GiftDataManager::GetGiftParam(GiftDataManager::CHIPS_FOR_FRIENDS).num() * friends);
    sendButton_->SetDeleTemproaryTriggerEvent({this, &UIFriendGiftWindow::OnSend});
    if (withSound) SECall();
}

void UIFriendGiftWindow::OnSend() {
    sendButton_->Disable(true);
    HideCloseButton();
    UIWaitForOrderWindow::CreateUI();
    // Both answers can come after the window is gone, so they hold a Ref and test it instead of
    // capturing a bare this.
    Work::gift()->SendChipsFriend(
        [self = Ref(this)] {
            Work::flag()->SetFlagOnlyClient(UserFlagID::ID::USER_FLAG_CYCLE_SEND_CHIP_FRIEND, true);
            const auto goOn = [self] {
                // Without a window there is no animation to release the buffer, so it is released
                // here directly.
                if (self)
                    self->OnSent();
                else if (Work::chip())
                    Work::chip()->ReleaseActingBuffer(WorkGift::FOR_SENDING);
            };
            // Handed over for the ON_DESTROY event, so the chips fly once the wait window has gone
            // and not beneath it.
            GameConnectionManager::CloseWaitForOrder(goOn, EventCallType::ID::ON_DESTROY);
        },
        [self = Ref(this)] {
            UIWaitForOrderWindow::CloseUI();
            if (self) self->CloseWithMessage("MSG_ID_GAME_GIFT_SEND_FAILURE");
        });
}

void UIFriendGiftWindow::OnSent() {
    LetChipsFlyAsync({WorkGift::FOR_SENDING}, {this, &UIFriendGiftWindow::Close});
}

// Shared by cancelling and by a failed request: both buttons are locked first, and the window
// itself closes only after the message has been closed.
void UIFriendGiftWindow::CloseWithMessage(const char* messageID) {
    sendButton_->Disable(true);
    HideCloseButton();
    UISimpleMessageWindow::CreateUIFromMsgID(
        {.text = messageID, .onClose = Callback<>(this, &UIFriendGiftWindow::FollowMessage).BoundTo(*this)});
}

// Closes this window after the message.
void UIFriendGiftWindow::FollowMessage() {
    UIWaitForOrderWindow::CloseUI();
    // CloseAnimTime is in seconds and the delay in milliseconds: 0.25 would become 250.
    DelayCloseAsync(static_cast<std::int32_t>(UIWaitForOrderWindow::CloseAnimTime() * 1000));
}

// ---- Both views

ObjectRef UIFriendGiftWindow::view() const {
    // Looked up anew at each call, so the result follows isCollectMode_, which starts true and is
    // set to false once, in GoOnToSending.
    return SafeFindChildren(&object(), isCollectMode_ ? "CollectView" : "SendView");
}

// Writes base, bonus and their sum into the labels of the current view, then the bonus that the
// same base would bring one VIP level higher.
void UIFriendGiftWindow::ShowAmounts(std::int64_t base) {
    const std::int32_t level = Work::expVip()->level();
    const std::int64_t bonus = WorkGift::CalcVipBonus(base, level);
    const auto write = [shown = view()](const char* name, std::int64_t amount) {
        if (const auto label = SafeGetComponentInChildren<Label>(shown, name))
            label->SetText(MsgManager::ToCommaSeparatedStr(amount));
    };
    write("BaseChipLabel", base);
    write("BonusChipLabel", bonus);
    if (const auto total = SafeGetComponentInChildren<Kd384varn::Number>(view(), "TotalChipLabel"))
        total->InitText(base + bonus);

    // At the top level there is no next one, so the explanation is hidden and level + 1 is never
    // looked up.
    const bool isHighest = Work::expVip()->isLevelMax();
    SafeSetActive(SafeFindChildren(view(), "Explain"), !isHighest);
    if (isHighest) return;
    if (const auto icon = SafeGetComponentInChildren<Sprite>(view(), "NextVipIcon"))
        icon->SetSprite(VIPDataManager::GetRankParam(level + 1).iconName());
    write("NextChipLabel", WorkGift::CalcVipBonus(base, level + 1));
}

void UIFriendGiftWindow::ShowCloseButton(const Callback<>& onClick) {
    closeBtn_->object().SetActive(true);
    closeBtn_->SetDeleTemproaryTriggerEvent(onClick);
}
void UIFriendGiftWindow::HideCloseButton() {
    closeBtn_->object().SetActive(false);
}

Task<void> UIFriendGiftWindow::LetChipsFlyAsync(std::vector<std::string> buffers, Callback<> onEnd) {
    constexpr double COUNT_UP_DELAY = 0.2, COUNT_UP_DURATION = 1.2;  // seconds
    SoundManager::Play(SEName::Collect01);
    if (const auto total = SafeGetComponentInChildren<Kd384varn::Number>(view(), "TotalChipLabel"))
        total->SetChips(0, COLLECT_TIME);
    UICoinFactoryEffect::CreateUIWorldPos(WINDOW_NAME, COLLECT_TIME,
                                          SafeFindChildren(view(), "TotalChipsIcon"), counterIcon_, {});
    co_await RealSeconds(COUNT_UP_DELAY);
    // Tests Work and not alive(): the buffers must be released even if the window was closed
    // during the delay.
    if (!Work::instance()) co_return;
    for (const std::string& buffer : buffers) Work::chip()->ReleaseActingBuffer(buffer);
    co_await RealSeconds(COUNT_UP_DURATION);
    // The callback leads back into the window, so it is dropped if the window is gone.
    if (alive()) onEnd();
}

}  // namespace Kd521
