/*
 * Seats the players of the room and passes on what happens to them. At the start the view puts
 * everyone already there into a place, then subscribes to WorkSlotWithOthers, whose changes of
 * players, room news and wine are each led to the place with the matching search ID. The panel
 * slides in on joining and out on a change of rooms. The drawer is separate: it watches the reels,
 * the rankings and the number of players, and folds when one of the first two gets in the way.
 */
#include "gift/UISlotWithOthersView.h"

#include "data/Work.h"
#include "data/gift/WorkSlotWithOthers.h"
#include "data/player/WorkUserInfo.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UISlotWithOthersView)
REGISTER_COMPONENT(UISlotWithOthersDrawer)

void UISlotWithOthersView::OnStart() {
    // Outside free play, or with the feature off, the places are hidden and nothing is subscribed,
    // so they stay hidden.
    if (!WorkSlotWithOthers::IsEnableSlotWithOthers() || !Work::slotStageInfo()->isFreePlayMode())
        return DisableContents();
    // Players who are already in the room are seated first; changes after that come in through the
    // subscriptions.
    InitAllContents();
    InitObservar();
}

void UISlotWithOthersView::DisableContents() {
    for (const auto& content : GetAllContents()) content->object().SetActive(false);
}

void UISlotWithOthersView::InitAllContents() {
    // Every place is freed first, because CreateUserContent() seats others only where CanCreate()
    // holds.
    for (const auto& content : GetAllContents()) content->InitInviteView();
    if (!Work::SlotWithOthers()->IsGroupJoin()) return;
    for (const auto& [searchID, player] : Work::SlotWithOthers()->CurrentPlayingUsers)
        CreateUserContent(player);
}

void UISlotWithOthersView::InitObservar() {
    Watch(*this, [] {
        return Work::SlotWithOthers() && Work::SlotWithOthers()->IsGroupJoin();
    }).Subscribe([this](bool isIn) {
        // Leaving the group does nothing here; sliding out belongs to IsRoomChanging below.
        if (isIn) SlideIn();
    });
    WorkSlotWithOthers& room = *Work::SlotWithOthers();
    // Each subscription ends with the view, since its callback uses this.
    room.RoomFullBuffers.added().Subscribe([this](const auto&) { SlideIn(); }).EndWith(*this);
    room.IsRoomChanging
        .Subscribe([this](bool isChanging) {
            if (isChanging) SlideOutAsync();
        })
        .EndWith(*this);
    auto& players = room.CurrentPlayingUsers;
    players.removed()
        .Subscribe([this](const auto& player) { RemoveOtherUserContent(player.second); })
        .EndWith(*this);
    players.added()
        .Subscribe([this](const auto& player) { CreateUserContent(player.second); })
        .EndWith(*this);
    players.replaced()
        .Subscribe([this](const auto& player) { UpdateUserContent(player.now); })
        .EndWith(*this);
    room.SendWineBuffers.added()
        .Subscribe([this](const auto& info) { PlaySendWineEffectAsync(info.second); })
        .EndWith(*this);
    room.UserEffectBuffers.added()
        .Subscribe([this](const auto& info) { PlayUserEffect(info.second); })
        .EndWith(*this);
}

// ---- Places

std::vector<Ref<UISlotWithOthersContent>> UISlotWithOthersView::GetAllContents() const {
    std::vector<Ref<UISlotWithOthersContent>> all{myContent};
    all.insert(all.end(), othersContents.begin(), othersContents.end());
    return all;
}

Ref<UISlotWithOthersContent> UISlotWithOthersView::GetContent(const std::string& searchID) const {
    for (const auto& content : GetAllContents()) {
        // A free place reports an empty ID. Without the first test, a search for an empty ID would
        // return it.
        if (content->HasUserParam() && content->GetUserSearchID() == searchID) return content;
    }
    return nullptr;
}

void UISlotWithOthersView::CreateUserContent(const SlotWithOthersUserParam& player) {
    if (!player || player.isEmpty()) return;
    // The player's own place is kept apart, so others cannot fill it and the player never takes
    // one of theirs.
    if (player.IsMe()) return myContent->InitContent(player);
    const auto place =
        std::ranges::find_if(othersContents, [](const auto& content) { return content->CanCreate(); });
    if (place != othersContents.end()) (*place)->InitContent(player);
}

void UISlotWithOthersView::RemoveOtherUserContent(const SlotWithOthersUserParam& player) {
    // The player's own place is not cleared by a removal.
    if (!player || player.isEmpty() || player.IsMe()) return;
    for (const auto& content : othersContents) {
        if (content->HasUserParam() && content->GetUserSearchID() == player.searchID())
            return content->InitInviteView();
    }
}

void UISlotWithOthersView::UpdateUserContent(const SlotWithOthersUserParam& player) {
    // A missing player is looked up as an empty ID, which finds no place, so the update is
    // dropped.
    if (const auto content = GetContent(player ? player.searchID() : "")) content->UpdateUserParam(player);
}

// ---- What happens

// The change of rooms can be over before the player has said good-bye; then nobody leaves.
Task<void> UISlotWithOthersView::SlideOutAsync() {
    co_await myContent->PlayChangeRoomEffectAsync();
    if (alive() && Work::SlotWithOthers() && Work::SlotWithOthers()->IsRoomChanging)
        animator->SetTrigger("out");
}

void UISlotWithOthersView::PlayUserEffect(const SlotWithOthersRoomInfoParam& info) {
    // News about somebody who has no place is dropped.
    if (const auto content = GetContent(info.searchID())) content->PlayEffectIfNeededAsync(info);
}

// Rounds of wine wait for each other.
Task<void> UISlotWithOthersView::PlaySendWineEffectAsync(SlotWithOthersRoomInfoParam info) {
    // No further wait may come between this one and the line that sets the flag, or two rounds
    // could pass here together.
    co_await Until([this] { return !isPlayingSendWineEffect; }).With(this);
    const auto& room = Work::SlotWithOthers();
    if (!room) co_return;
    // With one player or none there is nobody to drink with. The player's own round is cancelled
    // in WorkSlotWithOthers; somebody else's is just dropped.
    if (room->CurrentPlayingUsers.size() <= 1) {
        if (info.searchID() == Work::userInfo()->searchID()) room->CancelSendWinesFromMeToAllUsers();
        co_return;
    }
    const auto sender = GetContent(info.searchID());
    if (!sender) co_return;
    // Set only after the early returns above. If one of them came later, the flag would stay on
    // and hold up all later rounds.
    isPlayingSendWineEffect = true;
    std::vector<ObjectRef> receivers;
    for (const auto& content : GetAllContents()) {
        // Only receivers with a place here count: wine for A and C, with A and B seated, gives one
        // locator, that of A.
        const bool isReceiver = content->HasUserParam() &&
                                std::ranges::count(info.sendWineToList(), content->GetUserSearchID()) > 0;
        if (isReceiver) receivers.push_back(content->GetWineTransform());
        // Old glasses go from all places, also from those that get nothing this time.
        content->DeleteSentWine();
    }
    co_await sender->PlaySendWineEffctAsync(receivers);
    // Cleared once the sender's task has ended, glasses included, which lets the next waiting
    // round go on.
    if (alive()) isPlayingSendWineEffect = false;
}

// ---- The drawer

void UISlotWithOthersDrawer::Open() {
    animator->SetBool("open", true);
    // Looked up anew at each opening, so a panel that appeared since the last time is found. The
    // watch in OnStart() uses this same reference.
    ranking_ = World::current().FindComponent<AbstractUIGroupRankingPanel>();
    if (ranking_) ranking_->MakeWay();
}

void UISlotWithOthersDrawer::OnStart() {
    // Reacts only when something gets in the way. When it is over, the drawer stays folded until
    // Open() is called.
    const auto foldWhen = [this](bool isInTheWay) {
        if (isInTheWay) Fold();
    };
    // Automatic spins count as one: whoever opens the drawer meanwhile can use it in peace.
    Watch(*this, [] {
        return Work::slot() && (Work::slot()->IsSpinning() || Work::slot()->IsAutoSpin());
    }).Subscribe(foldWhen);
    // Until the first opening ranking_ is empty, which counts as rankings that are closed.
    Watch(*this, [this] { return ranking_ && ranking_->isOpen(); }).Subscribe(foldWhen);
    Watch(*this, [] {
        return Work::SlotWithOthers()
                   ? static_cast<std::int32_t>(Work::SlotWithOthers()->CurrentPlayingUsers.size())
                   : 0;
    }).Subscribe([this](std::int32_t count) { countSetter->SetNumParams({count}); });
}

}  // namespace Kd521
