/*
 * Shows how a finished ranking ended for the player, first as an animated scene with the rank and
 * its chips, then as a list of the group from which held chips are collected. The windows read the
 * same Work::ranking(), so the place and the name of the occasion agree between them. In the list,
 * filling the rows also finds the player's own row, and both the scrolling and the flight of the
 * chips start from it, so the rows have to be filled first. The chips wait in a buffer of
 * Work::chip() until the collecting window releases them, after a tap on its button or at its
 * removal.
 */
#include "event/UIRankingResultWindow.h"

#include "app/sound/SoundManager.h"
#include "core/MathUtil.h"
#include "core/MsgSetterForUILabel.h"
#include "core/SoundNames.h"
#include "core/TimeUtil.h"
#include "data/GameDataManager.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/event/WorkDailyGroupRanking.h"
#include "data/player/WhoPlays.h"
#include "data/social/FacebookGameManager.h"
#include "data/store/WorkChip.h"
#include "engine/FieldReader.h"
#include "engine/ui/Grid.h"
#include "event/EventTitle.h"
#include "social/UIFacebookIcon.h"
#include "ui/dialog/OpenAsync.h"
#include "ui/dialog/UIWaitForOrderWindow.h"
#include "ui/widget/motion/AnimatorExtension.h"
#include "ui/widget/motion/UICoinFactoryEffect.h"
#include "ui/widget/motion/WidgetTime.h"
#include "ui/widget/numbers/Number.h"
#include "ui/widget/pictures/UISpriteUtil.h"
#include "ui/window/BoardManager.h"
#include "ui/window/DeleNotify.h"

namespace Kd521 {

REGISTER_COMPONENT(UIRankingResultWindowEx)
REGISTER_COMPONENT(UIRankingResultWindowBase)
REGISTER_COMPONENT(UIRankingResultWindow)

namespace {

// The key under which the chips of the reward are held. The check for held chips, the coin effect
// and the release must all use this same name, or the chips would not be found.
constexpr const char* RESULT_BUFFER = UIRankingResultWindowBase::WINDOW_NAME;

// At least 1, because callers use it as the upper limit of std::clamp(rank, 1, MostRanks()), which
// is undefined when the upper limit lies below the lower one.
std::int32_t MostRanks() {
    return std::max(GameDataManager::GetParam(GameParamType::ID::DAILY_RANKING_MEMBER_MAX, 20), 1);
}

// The chips for a rank, which counts from 1; 0 beyond the table.
std::int64_t RewardOf(std::int32_t rank) {
    const auto rewards = RankingRewardDataManager::GetRankingRewardParam(RankingRewardDataManager::DAILY);
    // A negative rank becomes a huge unsigned number and so fails the upper test, while 0 fails
    // the lower one. Rank 3 reads rewards[2].
    const auto place = static_cast<std::size_t>(rank);
    return place >= 1 && place <= rewards.size() ? rewards[place - 1].itemNum() : 0;
}

// The chips that somebody has won; none without a score.
std::int64_t PrizeOf(const Ref<WorkRankUser>& user, std::int32_t rank) {
    // A missing user counts as one without a score, so callers may pass null.
    return user && user->rankScore() > 0 ? RewardOf(rank) : 0;
}

// The name of the event that the ranking belonged to; else its day, or its first and last day.
std::string WhatHasEnded() {
    const std::string& event = Work::ranking()->eventID();
    if (!event.empty()) return EventTitle(event, event);
    const std::int64_t start = TimeUtil::ToDateTime100Nano(Work::ranking()->startTime());
    const std::int64_t end = TimeUtil::ToDateTime100Nano(Work::ranking()->endTime());
    // Without a real span of time there is no day to name, and end - 1 below could fall before the
    // start.
    if (start >= end) return "";
    const auto toText = [](std::int64_t ticks) { return MsgManager::DayText(DateTime(ticks)); };
    // The end is exclusive, so the last day is that of the tick before it. A ranking from Monday
    // 00:00 to Tuesday 00:00 gets Monday for both texts and is shown as a single day. One that
    // ends on Wednesday 00:00 reads Monday – Tuesday.
    const std::string first = toText(start), last = toText(end - 1);
    if (first != last) return first + " – " + last;
    return fmt::format("{}, {}", MsgManager::GetText("MSG_ID_GAME_RANKING_HELP_TITLE"),
                       MsgManager::DayText(DateTime(start)));
}

void SetLabel(const ObjectRef& parent, const char* name, const std::string& text) {
    if (const auto label = SafeGetComponent<Label>(SafeFindChildren(parent, name))) label->SetText(text);
}
void SetPicture(const ObjectRef& parent, const char* name, const std::string& sprite) {
    UISpriteUtil::ChangeSprite(SafeGetComponent<Sprite>(SafeFindChildren(parent, name)), sprite,
                               UISpriteUtil::CHG_ATLAS_SPRITE_MODE::CHG_ORIGINAL_SIZE);
}
void Show(const ObjectRef& parent, const std::string& name, bool isShown) {
    SafeSetActive(SafeFindChildren(parent, name), isShown);
}
// An event ranks payouts and items; the result is that of the ranking in which the player did better.
void ShowOccasion(const ObjectRef& window) {
    // Used by the scene and by the list, whose layouts both name these labels "occasion" and
    // "counted".
    const auto& ranking = Work::ranking();
    const bool isEvent = !ranking->eventID().empty();
    SetLabel(window, "occasion", WhatHasEnded());
    Show(window, "counted", isEvent);
    if (!isEvent) return;
    const std::string counted =
        MsgManager::GetText(ranking->isOfItems() ? "MSG_ID_GAME_EVENT_LEARDERBOARD_ITEM"
                                                 : "MSG_ID_GAME_EVENT_LEARDERBOARD_PAYOUT");
    SetLabel(window, "counted",
             MsgManager::ReplaceName(MsgManager::GetText("MSG_ID_GAME_EVENT_RANKING_BETTER_PLACE"), counted));
}

}  // namespace

// ---- The scene

Task<void> UIRankingResultWindowEx::CreateUI(Callback<> callback) {
    // The callback is handed to exactly one of three places: it is called at once if the window
    // fails to open, it waits for onClose if there is no animation to report the end, or it runs
    // from the notify after the scene is destroyed.
    const auto window = co_await OpenAsync<UIRankingResultWindowEx>(WINDOW_NAME, {.nestingPanelNo = 0});
    if (!window) co_return callback();
    window->animator_ = GetAnimator(&window->object());
    const auto end = window->animator_ ? window->animator_->Behaviour<DeleNotify1>() : nullptr;
    if (!end) co_return window->onClose.AddOnce(callback);
    // The scene and the callback are captured by value, since this coroutine has long finished
    // when the closing animation ends.
    end->SetEnterTemporaryNotify([scene = ObjectRef(&window->object()), callback] {
        scene->Destroy();
        callback();
    });
}

void UIRankingResultWindowEx::UpdateInit() {
    if (Work::ranking()->workRankUsers().empty()) return Close();  // there is nothing to show
    const auto& player = Work::ranking()->workRankPlayer();
    const std::int32_t rank = player ? player->rank : 1;
    ShowOccasion(&object());
    // A rank outside the table is drawn in to its nearest end: with 20 ranks, 25 is shown as 20.
    ShowReward(std::clamp(rank, 1, MostRanks()));
    ShowRank(std::clamp(rank, 1, MostRanks()));
    // One of the four backgrounds stays on. Ranks 1 to 3 have their own, and from 4 on they share
    // the last: rank 7 is clamped to 4 and shows s_rnkBg04.
    for (std::int32_t crown = 1; crown <= 4; ++crown) {
        Show(&object(), LOC_CROWN + std::to_string(crown), crown == std::clamp(rank, 1, 4));
    }
    // The button has to be found before SetClick, which does nothing without it.
    frameButton_ = SafeGetComponentInChildren<Button>(SafeFindChildren(&object(), "fullscreen_button"), true);
    SetClick(&UIRankingResultWindowEx::Skip);
    UICommonWindow::UpdateInit();
}

void UIRankingResultWindowEx::ShowReward(std::int32_t rank) {
    SetLabel(&object(), LABEL_REWARD, LongExtension::ToCommaSeparatedString(RewardOf(rank)));
}

// One digit stands in the middle, two stand side by side in sprites of their own. Rank 7 shows
// s_rnk1 with the picture s_rnk007. Rank 12 shows s_rnk10 with s_rnk001 and s_rnk01 with s_rnk002.
void UIRankingResultWindowEx::ShowRank(std::int32_t rank) {
    const bool isSingle = rank < 10;
    Show(&object(), "s_rnk1", isSingle);
    Show(&object(), "s_rnk10", !isSingle);
    Show(&object(), "s_rnk01", !isSingle);
    SetPicture(&object(), "s_rnk1", fmt::format("s_rnk00{}", rank % 10));
    SetPicture(&object(), "s_rnk01", fmt::format("s_rnk00{}", rank % 10));
    SetPicture(&object(), "s_rnk10", fmt::format("s_rnk00{}", rank / 10 % 10));
}

// Sets what the next tap does. Without the button the scene still ends, by its time in UpdateStay.
void UIRankingResultWindowEx::SetClick(void (UIRankingResultWindowEx::*action)()) {
    if (frameButton_) frameButton_->SetDeleTemproaryTriggerEvent({this, action});
}

// Jumps to the animation state "nt", the same one that UpdateStay recognises as the end. The next
// tap is set to close right here, without waiting for UpdateStay to notice the state.
void UIRankingResultWindowEx::Skip() {
    if (animator_) animator_->Play("nt");
    SetClick(&UIRankingResultWindowEx::Close);
}

void UIRankingResultWindowEx::UpdateStay() {
    // Unscaled time, so a changed game speed neither shortens nor stretches the display.
    time_ += UnscaledDeltaTime();
    if (time_ >= DISPLAY_DURATION) {
        // The button goes first, so that a late tap cannot call Close again while the window is
        // closing.
        if (frameButton_) frameButton_->object().SetActive(false);
        return Close();
    }
    // When the animation arrives at "nt" by itself, a tap has nothing left to skip and must close
    // instead. The flag makes this happen once, not in each frame.
    if (!isChangedEvent_ && IsSameName(animator_, "nt")) {
        isChangedEvent_ = true;
        SetClick(&UIRankingResultWindowEx::Close);
    }
}

// The closing animation destroys the window at its end.
void UIRankingResultWindowEx::UpdateClose() {
    BoardManager::ReplaceMask(&object());
    // Setting "out" starts the closing animation, whose notify from CreateUI then destroys the
    // scene. An animator without that parameter would never get there, so the object is destroyed
    // directly.
    if (HasOutParameter(animator_))
        EnableWithSetBool(animator_, "out", true);
    else
        object().Destroy();
    UIBoardBase::UpdateClose();
}

// ---- The list

void UIRankingResultWindowBase::UpdateInit_() {
    // SetupResult must come before the scrolling below, as it sets playerContent_, without which
    // SetScrollViewPosToPlayerPos returns at once.
    ShowOccasion(&object());
    SetupResult();
    SetupShare();
    UICommonWindow::UpdateInit();
    SetScrollViewPosToPlayerPos();  // as soon as it is seen, and again when everything has its size
    StartRoutine(ScrollToPlayer());
}

// Puts a copy of the form at each locator that has a user. The locators are named from Locator00
// on, so users[7] goes to Locator07. Places without a user are hidden, and users beyond
// MostRanks() or without a locator get no row.
void UIRankingResultWindowBase::SetupResult() {
    const ObjectRef form = SafeFindChildren(&object(), "UserForm");
    const auto& users = Work::ranking()->workRankUsers();
    if (!form || users.empty()) return;
    for (std::int32_t i = 0; i < MostRanks(); ++i) {
        const ObjectRef locator = SafeFindChildren(&object(), fmt::format("Locator{:02}", i));
        if (!locator) continue;
        const auto place = static_cast<std::size_t>(i);
        locator->SetActive(place < users.size());
        if (place >= users.size()) continue;
        const ObjectRef row = ShowCopy(*form, locator);
        FillRow(row, users[place], i);
    }
    // The form itself is no row. It is hidden once the copies have been made.
    form->SetActive(false);
}

// The place counts from 0, while the rank label, the prize and the crown count from 1, hence the
// place + 1 below.
void UIRankingResultWindowBase::FillRow(const ObjectRef& row, const Ref<WorkRankUser>& user,
                                        std::int32_t place) {
    constexpr std::int32_t FACE = 48, LAST_CHIPS = 5, LAST_CROWN = 4;
    const std::int64_t score = user->rankScore();
    SetLabel(row, LABEL_RANK, std::to_string(place + 1));
    SetLabel(row, LABEL_USER_NAME, MsgManager::GetFirstName(user->name()));
    SetLabel(row, LABEL_SCORE, LongExtension::ToCommaSeparatedString(score));
    if (const auto reward = SafeGetComponent<Kd384varn::Number>(SafeFindChildren(row, LABEL_REWARD))) {
        reward->SetSIPrefix(true, 4, 0, false, true);
        // The second argument is the counting time: 0 shows the prize at once, whereas
        // PlayCoinEffect counts it down over seconds.
        reward->SetText(PrizeOf(user, place + 1), 0);
    }
    Show(row, "ChipIcon", score != 0);
    // Better places get higher picture numbers: place 0 gives chips05, place 4 gives chips01, and
    // from place 5 on it stays chips00.
    SetPicture(row, "ChipIcon", fmt::format("chips0{}", LAST_CHIPS - std::min(place, LAST_CHIPS)));
    if (const auto crown = SafeGetComponent<Sprite>(SafeFindChildren(row, "Crown")))
        crown->SetSprite(RankingUtil::GetCrownSpriteName(std::min(place + 1, LAST_CROWN)));
    if (const auto face = row->GetComponentInChildren<UIFacebookIcon>(true))
        face->Init(user->facebookID(), FACE, FACE, 0, true);
    Show(row, "You", user->isMe());
    // Remembered for the scrolling and as the start of the flying chips. It stays empty if the
    // player is not among the rows, and both then do without it.
    if (user->isMe()) playerContent_ = row;
}

// Only players of the social network can post there.
void UIRankingResultWindowBase::SetupShare() {
    // Whether the check sprite is enabled is itself the player's choice to share: it starts
    // checked where sharing is offered, a tap on the share button flips it, and ShareAsync reads
    // it. No other flag is kept.
    shareCheck_ = SafeGetComponent<Sprite>(SafeFindChildren(&object(), SPR_SHARE_CHECK));
    const auto& player = Work::ranking()->workRankPlayer();
    // Rank 6 is still offered the post, rank 7 is not.
    const bool canShare = !WhoPlays::IsGuestPlay() && (!player || player->rank <= SHARE_RANK_MAX);
    if (shareCheck_) shareCheck_->SetEnabled(canShare);
    Show(&object(), "Share", canShare);
}

Routine UIRankingResultWindowBase::ScrollToPlayer() {
    co_await NextFrame();
    co_await NextFrame();
    SetScrollViewPosToPlayerPos();
}

void UIRankingResultWindowBase::SetScrollViewPosToPlayerPos() {
    const auto grid = GetComponentInChildren<Grid>(true);
    const auto list = GetComponentInChildren<ScrollView>(true);
    if (!playerContent_ || !grid || !list || !list->panel()) return;
    // The grid must lay out its cells first, because the position of the player's locator is read
    // from it next.
    grid->Reposition();
    // The parent of the row is its locator, the cell that the grid has placed.
    const Vec3 place = playerContent_->parent()->position();
    const float y = place.y + grid->object().position().y;
    // The clip moves by y and the list by -y, so the visible frame stays where it is while the
    // rows slide beneath it. With the locator at -300 and the grid at 50, y is -250: the clip
    // offset becomes -250 and the list goes to 250.
    list->panel()->SetClipOffset({place.x, y});
    Vec3 position = list->object().position();
    position.y = -y;
    list->object().SetPosition(position);
    // A player near either end of the list would leave a gap, which the restriction takes back. If
    // it had nothing to correct, the scroll bars are updated here.
    if (!list->RestrictWithinBounds(true, false, true)) list->UpdateBars();
}

// ---- The reward

Task<void> UIRankingResultWindow::CreateUI(Callback<> callback) {
    const auto window =
        co_await OpenAsync<UIRankingResultWindow>(WINDOW_NAME, {.nestingPanelNo = 10200}, callback);
    if (!window) ReleaseReward();
}

void UIRankingResultWindow::OnRemove() {
    ReleaseReward();  // if the window was removed without a tap
    UIRankingResultWindowBase::OnRemove();
}

void UIRankingResultWindow::ReleaseReward() {
    // Can run more than once for one window: PlayCoinEffect releases the chips, and OnRemove calls
    // this again.
    if (Work::chip()) Work::chip()->ReleaseActingBuffer(RESULT_BUFFER);
}

// Without held chips there is nothing to collect, only to read: the place has won none, or the player has
// needed them for a spin before.
void UIRankingResultWindow::UpdateInit_() {
    // Read once and captured by the button's action below, so that a tap does what the button's
    // text promised even if the chips are released in the meantime.
    const bool isNewer = !Work::chip()->HasActingBuffer(RESULT_BUFFER);
    const auto& player = Work::ranking()->workRankPlayer();
    const bool hasWon = PrizeOf(player, player ? player->rank : 0) > 0;
    // The explanation is for a place that won nothing. A player who won but whose chips are no
    // longer held sees the OK button without it.
    if (explanationLabel_) explanationLabel_->object().SetActive(isNewer && !hasWon);
    const char* const text = isNewer ? "MSG_ID_GAME_COMMON_BTN_OK" : "MSG_ID_GAME_COMMON_BTN_COLLECT";
    if (collectMsgSetter_) collectMsgSetter_->SetMessageToUILabel(text, MsgType::ID::MSG_TYPE_GAME);
    if (collectButton_) {
        collectButton_->SetDeleTemproaryTriggerEvent(
            {this, [isNewer](UIRankingResultWindow& self) { self.CollectAsync(isNewer); }});
    }
    if (shareButton_) {
        // shareCheck_ is read at the time of the tap, since SetupShare fills it only in the base
        // call at the end of this method.
        shareButton_->SetDeleTriggerEvent({this, [](UIRankingResultWindow& self) {
                                               if (self.shareCheck_)
                                                   self.shareCheck_->SetEnabled(!self.shareCheck_->enabled());
                                           }});
    }
    UIRankingResultWindowBase::UpdateInit_();
}

Task<void> UIRankingResultWindow::CollectAsync(bool isNewerRankingResultType) {
    // The steps below take several seconds. Scrolling would move the row from which the chips fly,
    // and a second tap would start a second collection.
    if (scrollCollider_) scrollCollider_->SetEnabled(false);
    for (const auto& button : {shareButton_, collectButton_}) {
        if (button) button->Disable(true);
    }
    // The player may have scrolled away, so the own row is brought back into view before the chips
    // leave it.
    SetScrollViewPosToPlayerPos();
    co_await ShareAsync();
    if (!isNewerRankingResultType) co_await PlayCoinEffect();
    // The window can be removed during the waits above. OnRemove has then released the chips, and
    // there is nothing left to close.
    if (alive()) Close();
}

Task<void> UIRankingResultWindow::ShareAsync() {
    // A Ref of its own holds the player's record through the wait below.
    const Ref<WorkRankUser> player = Work::ranking()->workRankPlayer();
    if (!shareCheck_ || !shareCheck_->enabled() || !WhoPlays::IsFacebookAccountPlay() || !player) co_return;
    const std::string& row = player->rankingRewardData().feedID();
    // Shared with the callback, so the flag exists for as long as either side needs it, even if
    // this coroutine ends first.
    const auto isOver = std::make_shared<bool>(false);
    UIWaitForOrderWindow::CreateUI();
    // A reward without a feed id of its own is posted with the common one for group rankings.
    FacebookGameManager::ShareRankingFinish(row.empty() ? "FEED_ID_GROUPRANKING" : row, player->rank,
                                            player->rankScore(), [isOver] { *isOver = true; });
    co_await Until([isOver] { return *isOver; });
    UIWaitForOrderWindow::CloseUI();
}

Task<void> UIRankingResultWindow::PlayCoinEffect() {
    constexpr float FADE = 0.1F, COUNT_SECONDS = 2, END_FADE = 0.3F;
    const ObjectRef counter = World::current().Find("s_icon_coin");
    const ObjectRef chips = SafeFindChildren(playerContent_, "ChipIcon");
    // Without a start or a target the chips cannot fly, but the player still gets them.
    if (!counter || !chips) {
        ReleaseReward();
        co_return;
    }
    // In world coordinates, because the row and the counter hang under different parents.
    const Vec3 start = chips->worldPosition();
    UICoinFactoryEffect::CreateUI({.bufferName = RESULT_BUFFER,
                                   .sPos = {start.x, start.y},
                                   .cPos = {0.2F, -0.8F},
                                   .coinIcon = counter});
    // Released after the effect was created with the buffer's name, and before the waits, so the
    // reward does not depend on the animation being watched to its end.
    ReleaseReward();
    SoundManager::Play(SEName::Collect01, {.fadeTime = FADE, .isForcePlay = true, .isLoop = false});
    // This sound loops while the number runs down to 0 and has to be stopped by hand. Both take
    // COUNT_SECONDS; with the last second of rest, the window closes about 3 seconds after the
    // start.
    SoundManager::Play(SEName::Score01, {.fadeTime = FADE, .isForcePlay = true, .isLoop = true});
    if (const auto reward =
            SafeGetComponent<Kd384varn::Number>(SafeFindChildren(playerContent_, LABEL_REWARD)))
        reward->SetText(std::int64_t{0}, COUNT_SECONDS);
    co_await RealSeconds(COUNT_SECONDS);
    SoundManager::Stop(SEName::Score01, END_FADE);
    co_await RealSeconds(1);
}

}  // namespace Kd521
