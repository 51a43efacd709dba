/*
 * Runs the lobby's friend panel from loading to sorting. OnStart hides what is not ready and
 * watches the marks of the lobby, Init asks for the friends, and a coroutine then builds the rows
 * and ends the loading display. Cells are tied to friends by search ID, and each row is filled
 * when its cell asks for it. sortType_ is shared by the order of the list, the label of the button
 * and the value in each row, so a change has to reach all three. The player's own row lies outside
 * the list and outlives its rebuilding.
 */
#include "social/UIFriendListWindow.h"

#include "app/SystemMain.h"
#include "app/scene/SceneTransitionManager.h"
#include "data/GameDataManager.h"
#include "data/MsgManager.h"
#include "data/event/WorkStageEvent.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/player/WorkPlayer.h"
#include "engine/FieldReader.h"
#include "social/UIConnectToFacebookWindow.h"
#include "ui/window/ControlManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UIFriendListWindow)

// ---- Setting up

void UIFriendListWindow::OnStart() {
    if (!Work::lobby()) return;
    // The event map has no friend panel: it is hidden before anything is observed or loaded.
    if (Work::lobby()->isEventMap()) return object().SetActive(false);
    if (tweenPosition_) tweenPosition_->PlayReverse();
    eventItemMessageID_ = Work::stageEvent()->GetValidDisplayParam().itemMessageID();
    synchronizeButton_->object().SetActive(SystemMain::IsGuestPlay());
    if (ControlManager::instance()) ControlManager::instance()->AddButton(synchronizeButton_);
    // Sorting makes sense only with rows, so the button stays hidden until EndLoading decides
    // about it.
    sortButton_->object().SetActive(false);
    ObserveLobby();
    InitAsync();
}

// Waits until the player stays in the lobby: a machine that finds a request under way ends automatic play.
Task<void> UIFriendListWindow::InitAsync() {
    constexpr double REST = 0.5;  // seconds
    co_await Until([] { return !SceneTransitionManager::IsRun(); }).With(this);
    co_await RealSeconds(REST).With(this);
    // Somebody else may have called Init during the wait; a second call would load the list twice.
    if (!isInitFinish()) Init();
}

void UIFriendListWindow::Init() {
    if (!Work::instance() || Work::lobby()->isEventMap()) return;
    // Friends come from the social network or from the game itself. With neither there is nothing
    // to ask for, and only the loading sign is taken away.
    if (SystemMain::IsFacebookAccountPlay() || CanMakeFriends())
        UpdateFriendListAsync();
    else
        SetShown("load", false);
    if (tweenPosition_) tweenPosition_->PlayForward();
    UIBase_Varn::Init();
}

void UIFriendListWindow::SetCallback() {
    sortButton_->AddDeleTriggerEvent({this, &UIFriendListWindow::OnClickSortButton});
    synchronizeButton_->AddDeleTriggerEvent({this, &UIFriendListWindow::OnClickSynchronizeButton});
}

// A mark of the lobby can be up before the panel is there.
void UIFriendListWindow::ObserveLobby() {
    const Ref<WorkSceneLobby> lobby = Work::lobby();
    const Ref<UIFriendListWindow> self(this);
    const auto observe = [&](Reactive<bool>& mark, void (UIFriendListWindow::*follow)()) {
        mark.Subscribe([self, lobby, &mark, follow](bool isUp) {
                // Ignores the mark being lowered, which the handler itself does below, and a panel
                // that is gone.
                if (!isUp || !self) return;
                (self.get()->*follow)();
                // Lowered after the handling, so that the lobby can raise it for the next change.
                mark = false;
            })
            .EndWith(*this);
    };
    // The first mark fetches the list from the server again; the second only rebuilds the rows
    // from the friends already known.
    observe(lobby->IsFriendListUpdated, &UIFriendListWindow::OnFriendsAllowed);
    observe(lobby->IsFriendListUpdatedWithRelationAPI, &UIFriendListWindow::OnRelationChanged);
}

bool UIFriendListWindow::IsGuestWithoutFriends() {
    return SystemMain::IsGuestPlay() && !Work::friends()->HasFriends();
}

void UIFriendListWindow::SetShown(const char* name, bool isShown) {
    SafeSetActive(object().FindBelow(name), isShown);
}

bool UIFriendListWindow::CanMakeFriends() {
    return GameDataManager::IsEnableGameFlag(GameParamType::ID::ENABLE_INGAME_FRIEND);
}

// Whoever has no friends yet reads how to make some. A guest can link the account then, too.
void UIFriendListWindow::EndLoading() {
    // Only a guest without friends counts as alone: the link button takes the place of sorting and
    // of the own row. A player with a linked account and no friends can see the hint too, but
    // keeps the sort button and the own row.
    const bool isAlone = IsGuestWithoutFriends();
    SetShown("load", false);
    SetShown("hint", CanMakeFriends() && Work::friends()->HasNoFriends());
    synchronizeButton_->object().SetActive(isAlone);
    sortButton_->object().SetActive(!isAlone);
    // The own row may not exist yet, since UpdateFriendListAsync makes no rows for a guest without
    // friends.
    if (playerContent_) playerContent_->object().SetActive(!isAlone);
}

// ---- From the server

// When the social network does not answer, the list shows whom it knows.
Task<void> UIFriendListWindow::UpdateFriendListAsync() {
    co_await Work::friends()->UpdateFriendListAsync(SystemMain::IsFacebookAccountPlay(), &object());
    // Both the panel and the friend data can go away during the wait, so they are tested again
    // before use.
    if (!alive() || !Work::friends()) co_return;
    if (IsGuestWithoutFriends())
        EndLoading();
    else
        StartRoutine(CreateAllFriendsCoroutine());
}

Task<void> UIFriendListWindow::ForceResetAsync() {
    // The old rows go before the request, so that the loading sign does not stand over an outdated
    // list.
    RemoveRows();
    SetShown("hint", false);
    SetShown("load", true);
    co_await Work::friends()->ForceUpdateFriendListNoCallerAsync(SystemMain::IsFacebookAccountPlay());
    if (alive() && Work::friends()) StartRoutine(CreateAllFriendsCoroutine());
}

// ---- Rows

Routine UIFriendListWindow::CreateAllFriendsCoroutine() {
    // During an event each full load starts with the event items, whatever was chosen before. This
    // must precede the label, the own row and the sorted list, which all read sortType_.
    if (Work::stageEvent()->IsInEvent()) sortType_ = FriendSortType::ID::EVENT_ITEM;
    if (const auto area = simpleScrollView_->dragScrollCollider(); area && ControlManager::instance()) {
        ControlManager::instance()->AddBoxCollider(area);
    }
    RemoveRows();
    UpdateSortLabel();
    CreatePlayerContent();
    AllocateRows(GetSortedFriendList());
    co_await NextFrame();

    // The new cells get a frame before they are laid out, and the bars get another one after that.
    // The layout comes before the scroll position is reset.
    simpleScrollView_->grid()->Reposition();
    EndLoading();
    simpleScrollView_->scrollView()->ResetPosition();
    co_await NextFrame();

    simpleScrollView_->scrollView()->UpdateBars();
}

// Builds the rows again without a frame in between and without touching the sort type or its
// label; OnClickSortButton sees to those itself.
void UIFriendListWindow::ReCreateContents(const Friends& friends) {
    RemoveRows();
    CreatePlayerContent();
    AllocateRows(friends);
    simpleScrollView_->grid()->Reposition();
    simpleScrollView_->scrollView()->ResetPosition();
    EndLoading();
}

// Cells and contents_ are emptied together, as contents_ refers to rows inside the cells. The own
// row is not among them and stays.
void UIFriendListWindow::RemoveRows() {
    simpleScrollView_->RemoveContents();
    contents_.clear();
}

void UIFriendListWindow::AllocateRows(const Friends& friends) {
    std::vector<std::string> ids;
    for (const auto& one : friends) ids.push_back(one->searchID());
    // With no friends no cells are allocated, and the list stays as RemoveRows left it.
    if (ids.empty()) return;
    simpleScrollView_->AllocateGrid(ids, [self = Ref(this)](const EventBase& event) {
        const auto cell = UISimpleScrollView::Location::ToLocation(event);
        // The friend is looked up again by ID when the cell is filled, which can be after the list
        // has changed. If the friend is gone by then, the cell gets no row.
        const auto one = Work::friends() ? Work::friends()->GetFriend(cell->id) : nullptr;
        if (!self || !one) return;
        self->contents_.push_back(self->CreateRow(cell->location(), *one));
        cell->location()->SetName(one->name());
    });
}

void UIFriendListWindow::CreatePlayerContent() {
    // Made once and then kept, so later changes of the sort type reach it through UpdateContents
    // and not through here.
    if (!playerContent_) playerContent_ = CreateRow(object().FindBelow("PlayerRoot"), *Work::player());
}

Ref<UIFriendListUserContent> UIFriendListWindow::CreateRow(const ObjectRef& place,
                                                           AbstractPlayerData& player) {
    const ObjectRef row = ShowCopy(*contentForm_, place);
    const auto content = row->GetComponent<UIFriendListUserContent>();
    // Has to come before SetScore, which reads the data that this call stores in the row.
    content->InitUserContentAsync(player);
    content->SetScore(sortType_);
    // Includes inactive colliders, so that parts of the row shown later pass their drags to the
    // list as well.
    for (const auto& collider : row->GetComponentsInChildren<BoxCollider>(true))
        simpleScrollView_->DragWith(&collider->object());
    return content;
}

// ---- Sorting

void UIFriendListWindow::OnClickSortButton() {
    const std::int32_t count = FriendSortType::GetSortTypeCount(Work::stageEvent()->IsInEvent());
    // Steps to the next type and wraps at the end. With a count of 6, type 4 leads to 5 and 5 back
    // to 0; with a count of 5, type 4 leads to 0 already. The count is asked for at each tap
    // because it depends on whether an event is running.
    sortType_ = static_cast<FriendSortType::ID>((static_cast<std::int32_t>(sortType_) + 1) % count);
    ReCreateContents(GetSortedFriendList());
    UpdateSortLabel();
    // The new rows already show the right value. This is for the own row, which was not rebuilt,
    // and for letting the rows appear anew.
    UpdateContents();
}

void UIFriendListWindow::UpdateContents() {
    simpleScrollView_->grid()->Reposition();
    if (playerContent_) playerContent_->SetScore(sortType_);
    // Holds only rows that have been filled; a cell filled later takes sortType_ from CreateRow.
    for (const auto& row : contents_) {
        if (row) row->OnSort(sortType_);
    }
}

void UIFriendListWindow::UpdateSortLabel() {
    // Indexed by the value of FriendSortType::ID, so the order here has to follow that enum, and a
    // new type needs an entry.
    constexpr const char* MESSAGES[] = {"MSG_ID_GAME_UI_LEVEL",          "MSG_ID_GAME_FRIEND_SORT_CHIP",
                                        "MSG_ID_GAME_FRIEND_SORT_LOGIN", "MSG_ID_GAME_FRIEND_SORT_NAME",
                                        "MSG_ID_GAME_FRIEND_SORT_RANK",  "MSG_ID_GAME_EVENT_ITEM"};
    // An event can bring its own name for the item. If it has none, the general message at the end
    // of the table is used.
    const bool isItem = sortType_ == FriendSortType::ID::EVENT_ITEM && !eventItemMessageID_.empty();
    const std::string id = isItem ? eventItemMessageID_ : MESSAGES[static_cast<std::size_t>(sortType_)];
    // The name of an item may stand in another table: an ID without a text in the game table is
    // looked for among the item messages.
    const bool isInGameTable = !MsgManager::GetText(id).empty();
    sortTypeLabel_->SetMessageToUILabel(
        id, isInGameTable ? MsgType::ID::MSG_TYPE_GAME : MsgType::ID::MSG_TYPE_ITEM);
}

void UIFriendListWindow::OnClickSynchronizeButton() {
    UIConnectToFacebookWindow::CreateUI();
}

}  // namespace Kd521
