/*
 * Shows one place in the room, which is either taken by a player or open for an invitation.
 * InitContent() picks the view, and param records the result for everyone who asks whether the
 * place is free. News and wine run as tasks on top of that: they wait in game seconds, then set
 * the labels and start the animators or the wine spawner. The bubble is opened by SayAsync() and
 * closed by whoever called it.
 */
#include "gift/UISlotWithOthersContent.h"

#include "data/MsgManager.h"
#include "data/gift/WorkSlotWithOthers.h"
#include "engine/FieldReader.h"
#include "ui/widget/motion/AnimationNames.h"

namespace Kd521 {

REGISTER_COMPONENT(UISlotWithOthersContent)

namespace {
std::string ShortSum(std::int64_t chips) {
    return MsgManager::ToSIPrefixStr(chips, SIPrefixParameter::GetIntDigitsOnly);
}
}  // namespace

void UISlotWithOthersContent::OnCreate() {
    InitCommon();
    if (menuAnimator) menuAnimator->object().SetActive(true);
    if (loopSwitchViewer) loopSwitchViewer->PlayLoopAnimation();
}

void UISlotWithOthersContent::InitCommon() {
    // Both OnCreate() and InitContent() pass through here, so a new player does not bring the gift
    // button back.
    if (menuGiftButton) menuGiftButton->Disable(true);
}

// ---- Who sits there

void UISlotWithOthersContent::InitContent(const SlotWithOthersUserParam& player) {
    InitCommon();
    // A missing player, an empty one and one without a search ID all leave the place open. The
    // null test comes first because the others read the player.
    if (!player || player.isEmpty() || player.searchID().empty())
        InitInviteView();
    else
        InitUserView(player);
}

void UISlotWithOthersContent::InitInviteView() {
    // This is what frees the place: HasUserParam() and CanCreate() look at nothing else.
    param = nullptr;
    inviteIconRoot->SetActive(true);
    userIconRoot->SetActive(false);
    if (loopSwitchViewer) loopSwitchViewer->object().SetActive(false);
    DeleteSentWine();
    for (const auto& label : {nameLabel, levelLabel, stageLabel, dailyPayoutAmountLabel, dailyPayoutRankLabel,
                              dailyStageRankLabel, dailyRoundRankLabel}) {
        if (label) label->SetText("");
    }
    // An invitation that could not be sent is not offered, so the whole place disappears.
    // InitUserView() switches it on again when a player comes.
    if (!WorkSlotWithOthers::IsEnableSlotWithOthersSendRoomInfo()) object().SetActive(false);
}

// Buttons that were used up for the last player work again for the next one.
void UISlotWithOthersContent::InitUserView(const SlotWithOthersUserParam& player) {
    param = player;
    inviteIconRoot->SetActive(false);
    userIconRoot->SetActive(true);
    // A glass left from the last player must not stand before the new one.
    DeleteSentWine();
    userIcon->Init(player.facebookID());
    for (const auto& button : {iconProfileButton, menuProfileButton}) {
        if (button) button->SetUserSearchID(player.searchID());
    }
    if (menuLikeButton) {
        menuLikeButton->SetSearchID(player.searchID());
        menuLikeButton->button()->Enable();
    }
    if (menuAddFriendButton) {
        menuAddFriendButton->SetSearchID(player.searchID());
        menuAddFriendButton->SetIsFollowee(player.isFollowee());
    }
    SetLabels(player);
    if (loopSwitchViewer) loopSwitchViewer->object().SetActive(true);
    object().SetActive(true);
}

void UISlotWithOthersContent::SetLabels(const SlotWithOthersUserParam& player) {
    // The player's own place carries a fixed text in place of the name; the others show their
    // first name.
    const std::string name = player.IsMe() ? MsgManager::GetText("MSG_ID_GAME_RANKING_YOU")
                                           : MsgManager::GetFirstName(player.name());
    nameLabel->SetText(name);
    if (effectNameLabel) effectNameLabel->SetText(name);
    const auto text = [](const char* id) { return MsgManager::GetText(id); };
    levelLabel->SetText(MsgManager::ReplaceNumCommaSep(text("MSG_ID_GAME_ROOM_LEVEL"), player.playerLevel()));
    stageLabel->SetText(MsgManager::ReplaceNumCommaSep(text("MSG_ID_GAME_ROOM_STAGE"), player.stage()));
    dailyPayoutAmountLabel->SetText(
        MsgManager::ReplaceName(text("MSG_ID_GAME_ROOM_TODAY"), ShortSum(player.todayPayout())));
    for (const auto& label : {dailyPayoutRankLabel, dailyStageRankLabel, dailyRoundRankLabel}) {
        if (label) label->SetText("");
    }
}

void UISlotWithOthersContent::UpdateUserParam(const SlotWithOthersUserParam& player) {
    // An empty update is ignored and does not free the place. Icon and button targets are left as
    // they are, so this suits only the player who already sits there.
    if (!player || player.isEmpty()) return;
    param = player;
    SetLabels(player);
}

// ---- News

Task<void> UISlotWithOthersContent::PlayEffectIfNeededAsync(SlotWithOthersRoomInfoParam info) {
    // The info is taken by value because this task outlives the call: after the delay a reference
    // into the caller's buffer might no longer hold.
    co_await GameSeconds(info.delay()).With(this);
    switch (info.type()) {
        using enum SlotWithOthersRoomInfoType;
        // value() is a payout for the three wins and a level for LEVEL_UP. Other types of room
        // info have no effect here and end quietly.
        case BIG_WIN:
            PlayBigWinEffect(info.value());
            break;
        case MEGA_WIN:
            PlayMegaWinEffect(info.value());
            break;
        case EPIC_WIN:
            PlayEpicWinEffect(info.value());
            break;
        case LEVEL_UP:
            PlayLevelUpEffect(info.value());
            break;
        default:
            break;
    }
}

void UISlotWithOthersContent::PlayEffect(std::string_view state, const std::string& value) {
    // The text is set before the animation starts, so it does not begin with the value of the last
    // effect.
    effectValueLabel->SetText(value);
    effectAnimator->Play(state);
}
void UISlotWithOthersContent::PlayBigWinEffect(std::int64_t payout) {
    PlayEffect(AnimationStateName::SlotWithOthersUserBigWin, ShortSum(payout));
}
void UISlotWithOthersContent::PlayMegaWinEffect(std::int64_t payout) {
    PlayEffect(AnimationStateName::SlotWithOthersUserMegaWin, ShortSum(payout));
}
void UISlotWithOthersContent::PlayEpicWinEffect(std::int64_t payout) {
    PlayEffect(AnimationStateName::SlotWithOthersUserEpicWin, ShortSum(payout));
}
void UISlotWithOthersContent::PlayLevelUpEffect(std::int64_t level) {
    // A level is written out in full, such as 1,200, where payouts are shortened.
    PlayEffect(AnimationStateName::SlotWithOthersUserLevelUp, MsgManager::ToCommaSeparatedStr(level));
}

Task<void> UISlotWithOthersContent::SayAsync(const char* messageID) {
    serif->SetMessageToUILabel(messageID, MsgType::ID::MSG_TYPE_GAME);
    // The bubble is still open when this task ends. The caller has to trigger "out", or it stays.
    speechBubbleAnimator->SetTrigger("in");
    co_await GameSeconds(1).With(this);
}

Task<void> UISlotWithOthersContent::PlayChangeRoomEffectAsync() {
    co_await SayAsync("MSG_ID_GAME_SLOT_WITH_OTHERS_CHANGE_ROOM_SERIF");
    // The place may have been destroyed during the second of waiting, so it is checked before the
    // animator is used.
    if (alive()) speechBubbleAnimator->SetTrigger("out");
}

// ---- Wine

Task<void> UISlotWithOthersContent::PlaySendWineEffctAsync(std::vector<ObjectRef> receivers) {
    co_await SayAsync("MSG_ID_GAME_SLOT_WITH_OTHERS_CHEERS");
    if (!alive()) co_return;
    // The glasses start one second into the speech, and the bubble goes a second after that.
    wineSpawner->PlayEffect(receivers);
    co_await GameSeconds(1).With(this);
    speechBubbleAnimator->SetTrigger("out");
    // The task lasts until the spawner is done, because the view holds back the next round of wine
    // until then.
    co_await wineSpawner->DelayEffectAsync();
}

void UISlotWithOthersContent::DeleteSentWine() {
    // A place without a glass is fine; then nothing happens.
    if (const ObjectRef glass = SafeFindPath(wineLocator, SlotConstant::SpawnedWineName)) glass->Destroy();
}

}  // namespace Kd521
