/*
 * Shows one player in the friend list, with the value that the list is sorted by. The Init methods
 * put the player's data into curUserParam_, and SetScore then picks from it the number or text,
 * the icon and the place of the label; it therefore has to come after them. For the player's own
 * row, the values come from the live data in Work, and FrameUpdate keeps the chips current while
 * they are shown.
 */
#include "social/UIFriendListUserContent.h"

#include "core/TimeUtil.h"
#include "data/Work.h"
#include "data/event/WorkStageEvent.h"
#include "data/player/WorkUserInfo.h"
#include "data/store/WorkChip.h"
#include "data/store/WorkItem.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIFriendListUserContent)

void UIFriendListUserContent::Reset() {
    UIUserContent::Reset();
    // Looks a widget up by its name. One that is missing becomes null, which is why the methods
    // below test the icons and the label before use.
    const auto find = [&]<class T>(Ref<T>& widget, const char* name) {
        const auto child = object().FindBelow(name);
        widget = child ? child->template GetComponent<T>() : nullptr;
    };
    find(scoreIcon, "ScoreIcon");
    find(scoreLabel, SCORE_LABEL);
    find(eventIcon, "EventIcon");
}

// ---- Whose row

void UIFriendListUserContent::InitUserContentAsync(AbstractPlayerData& player) {
    UIUserContent::InitUserContentAsync(player.name(), player.chip(), 1, player.facebookID(),
                                        player.searchID(), player.favoriteCardID(), false);
    // The base call comes first, since the values below are written to the parameter of this row.
    const auto& row = curUserParam_;
    row->SetChip(player.freeChip(), player.purchasedChip());
    row->SetPlayerLevel(player.playerLevel());
    if (!row->isMe()) {
        row->SetLastLoginTime100Nano(player.lastLoginTime());
        // Both branches store the stage plus one: a GetNormalStage() of 4 is kept as 5.
        row->SetNormalStage(player.GetNormalStage() + 1);
        row->SetEventItemCount(player.eventItemCount());
        return;
    }
    // The player is online now, so the current time stands for the last login.
    row->SetLastLoginTime100Nano(TimeUtil::utcTicks());
    row->SetNormalStage(Work::userInfo()->stage() + 1);
    const StageEventParam event = Work::stageEvent()->GetValidParam();
    // Without a valid event there is no item to look up, and the count is 0.
    row->SetEventItemCount(event.isEmpty() ? 0 : Work::item()->Get(event.itemID()).count());
}

void UIFriendListUserContent::InitUserContent(const Ref<WorkRankUser>& user, bool) {
    // Takes over the given record itself instead of filling one, so it has to be set before the
    // calls that read curUserParam_.
    curUserParam_ = user;
    InitUserNameLabel(user->name());
    InitYouIcon(user->isMe());
    InitFrame(user->isMe());
    InitUserIcon(user->facebookID());
    InitScoreLabel(user->rankScore());
    SetBG(user->favoriteCardID());
    SetUserProfileButton(user->searchID(), user->isMe());
    UpdatePreUserParam();
}

// ---- What it shows

void UIFriendListUserContent::SetScore(FriendSortType::ID type) {
    // FrameUpdate reads this to know whether the row shows chips.
    sortType = type;
    using enum FriendSortType::ID;
    if (eventIcon) eventIcon->object().SetActive(type == EVENT_ITEM);
    if (scoreLabel) {  // without an icon the label begins below the name
        constexpr float BESIDE_ICON = 32, ALONE = 0;
        // EVENT_ITEM counts as having an icon although scoreIcon is hidden for it: eventIcon takes
        // its place. So the label sits at x = 32 for chips, stage and event items, and at 0 for
        // level, name and login; y is kept.
        const bool hasIcon = type == TOTAL_CHIP || type == STAGE || type == EVENT_ITEM;
        scoreLabel->object().SetPosition(
            {hasIcon ? BESIDE_ICON : ALONE, scoreLabel->object().position().y, 0});
    }
    switch (type) {
        case PLAYER_LEVEL:
            ShowIcon("");
            return InitScoreLabel(curUserParam_->playerLevel());
        case TOTAL_CHIP:
            ShowIcon("chips00");
            return InitChip();
        case NAME:
            ShowIcon("");
            // Sorting by name still shows the chips, only without their icon. FrameUpdate has to
            // treat both types alike.
            return InitChip();
        case STAGE:
            ShowIcon("icon_mission01");
            return InitStageLabel(curUserParam_->GetNormalStage());
        case LAST_LOGIN:
            ShowIcon("");
            // Makes the number begin anew with the next score.
            if (scoreNumber_) scoreNumber_->InitText(std::int64_t{-1});
            if (scoreLabel) scoreLabel->SetText(TimeUtil::ToIntervalStrH(curUserParam_->lastLoginTime()));
            return;
        case EVENT_ITEM:
            if (scoreIcon) scoreIcon->object().SetActive(false);
            return InitScoreLabel(curUserParam_->eventItemCount());
    }
}

// An empty name hides the icon; the pointer itself must not be null.
void UIFriendListUserContent::ShowIcon(const char* sprite) {
    if (!scoreIcon) return;
    scoreIcon->SetSprite(sprite);
    scoreIcon->object().SetActive(*sprite != '\0');
}

void UIFriendListUserContent::OnSort(FriendSortType::ID type) {
    SetScore(type);
    SceneObject* const cell = object().parent();
    // A hidden cell is left alone, because switching it off and on would make it appear.
    if (!cell || !cell->activeSelf()) return;
    cell->SetActive(false);
    cell->SetActive(true);
}

std::int64_t UIFriendListUserContent::ownChips() {
    return Work::chip()->TotalSubtractedBuffer();
}

// For the own row the live total is used, not the one the list was made with.
void UIFriendListUserContent::InitChip() {
    ShowChips(curUserParam_->isMe() ? ownChips() : curUserParam_->chip());
}

void UIFriendListUserContent::ShowChips(std::int64_t chips) {
    // The whole total goes in as free chips with 0 purchased. FrameUpdate compares chip() with
    // ownChips(), so the total has to be stored here or the label would be set again at every
    // update.
    if (curUserParam_->isMe()) curUserParam_->SetChip(chips, 0);
    InitScoreLabel(chips);
}

void UIFriendListUserContent::FrameUpdate() {
    UIUserContent::FrameUpdate();
    const bool showsChips =
        sortType == FriendSortType::ID::TOTAL_CHIP || sortType == FriendSortType::ID::NAME;
    // Work::chip() is tested before ownChips() uses it. Rows of friends end here; their chips
    // change only when the row is filled again.
    if (!showsChips || !Work::chip() || !curUserParam_->isMe()) return;
    if (ownChips() != curUserParam_->chip()) ShowChips(ownChips());
}

// The name that the list was made with can be older.
void UIFriendListUserContent::FollowOwnName() {
    ownName_ = Work::userInfo()->UserName();
    curUserParam_->SetName(ownName_);
    InitUserNameLabel(curUserParam_->name());
}

}  // namespace Kd521
