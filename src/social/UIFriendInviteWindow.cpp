/*
 * Builds the invite window step by step and sends one request for all ticked friends. UpdateInit
 * drives the setting up through step_: permission, exclude tokens, friend list, rows, then
 * handlers; answers from the network move it out of the waiting steps. selectedDataList is the
 * state that rows, search and inviting share, and its entries are tied to the view by their cells
 * in friendUI. Later UpdateStay watches the search field and keeps the buttons in line with the
 * selection. A successful request takes the ticked friends out of both the list and the view.
 */
#include "social/UIFriendInviteWindow.h"

#include "core/TextOrder.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/player/AbstractPlayerData.h"
#include "data/player/WorkFlag.h"
#include "data/social/FacebookManager.h"
#include "data/social/WorkFacebookAPIInvitableFriendList.h"
#include "engine/FieldReader.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"
#include "social/UI_UserIcon.h"
#include "ui/dialog/OpenAsync.h"
#include "ui/dialog/UISimpleMessageWindow.h"
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd521 {

REGISTER_COMPONENT(UIFriendInviteWindow)

namespace {

std::string InviteText(std::string_view id) {
    return MsgManager::GetText(id);
}

}  // namespace

Task<void> UIFriendInviteWindow::CreateUI() {
    co_await OpenAsync<UIFriendInviteWindow>(WINDOW_NAME);
}

// ---- Setting up

void UIFriendInviteWindow::UpdateInit() {
    switch (step_.subStep()) {
        case BEGIN:
            InitCloseButton();
            SetLabels();
            return step_.set_subStep(CHECK_PERMISSION);
        case CHECK_PERMISSION:
            return CheckPermission();
        case ASK:
            // Set before the request goes out: an answer that came within the call would move the
            // step to CREATE_LIST, and setting it afterwards would undo that. It also keeps the
            // request from being sent again at the next update.
            step_.set_subStep(WAIT_LIST);
            return AskForFriends();
        case CREATE_LIST:
            CreateList();
            UpdateBtn();
            return step_.set_subStep(CONNECT);
        case CONNECT:
            Connect();
            return step_.set_subStep(END);
        case END:
            // The step stays at END, so from here on each call goes to the base class.
            return UIBoardBase::UpdateInit();
        default:
            // WAIT_PERMISSION and WAIT_LIST land here; only a callback gets the window out of
            // them.
            return UpdateBtn();
    }
}

// The list is still empty here, so UpdateBtn at the end switches off both the invite and the
// select button until friends have arrived.
void UIFriendInviteWindow::SetLabels() {
    displayFriendsButton->object().SetActive(false);
    titleLabel->SetText(InviteText("MSG_ID_GAME_INV_TITLE"));
    explainLabel->SetText(InviteText("MSG_ID_GAME_INV_TXT_01"));
    inviteButton->Text(InviteText("MSG_ID_GAME_INV_BUTTON_INVITE"));
    selectAllButton->Text(InviteText("MSG_ID_GAME_INV_BUTTON_ALL_SELECT"));
    searchField->SetHint(InviteText("MSG_ID_GAME_INV_SEARCH"));
    UpdateBtn();
}

// Players who have not logged in to the network, or keep their friends to themselves, are asked.
void UIFriendInviteWindow::CheckPermission() {
    if (FacebookManager::HasPermission(FacebookManager::PERMISSION_FRIENDS)) return step_.set_subStep(ASK);
    displayFriendsButton->object().SetActive(true);
    displayFriendsButton->AddDeleTriggerEvent({this, &UIFriendInviteWindow::ReLogin});
    EnableWithSetTrigger(GetAnimator(&displayFriendsButton->object()), "shine");
    step_.set_subStep(WAIT_PERMISSION);
}

// Goes on to ASK whatever the login returned, not back to CHECK_PERMISSION, so the button does not
// come up a second time. The window can be closed during the login, hence the test of self.
void UIFriendInviteWindow::ReLogin() {
    FacebookManager::LogInWithPublishPermissions({FacebookManager::PERMISSION_FRIENDS},
                                                 [self = Ref(this)](bool) {
                                                     if (!self) return;
                                                     self->displayFriendsButton->object().SetActive(false);
                                                     self->step_.set_subStep(ASK);
                                                 });
}

// Two requests in a row: first the tokens to leave out, then the friend list without them. If the
// answer holds no tokens, an empty list is passed and nobody is excluded. An error in either
// request leaves the step where it is.
void UIFriendInviteWindow::AskForFriends() {
    GameConnectionManager::GetExcludeToken([self = Ref(this)](const GameResponseParam& answer) {
        if (!self || !answer || answer.isError()) return;
        const auto excluded = answer.result<ExcludeTokenParam>();
        Work::fbInvitableFriend()->ListUpdateWithExcludeIDs(
            excluded ? excluded.tokens().ToVector() : std::vector<std::string>(), [self](bool isSuccess) {
                // The window may be gone, or past its setting up, when the list arrives;
                // CREATE_LIST must not be set then.
                if (isSuccess && self && self->step_.IsStep(STEP::INIT)) self->step_.set_subStep(CREATE_LIST);
            });
    });
}

// Fills selectedDataList in the order of the service, then makes one cell for each friend in the
// order of CompareTexts. The two orders are independent, so cells and entries find each other by
// id and not by index.
void UIFriendInviteWindow::CreateList() {
    for (const FacebookAPIUserParam& user : Work::fbInvitableFriend()->GetFacebookFriendListOrderByName()) {
        const FacebookProfilePicture picture = user.picture();
        // The name is cut to MAX characters here, and the sorting and the search work on this
        // short form too. A friend without a picture gets an empty URL.
        selectedDataList.push_back(
            {.friendData = {user.facebookID(),
                            AbstractPlayerData::FirstCharacters(user.firstName(), InvitableFriendData::MAX),
                            picture ? picture.url() : ""}});
    }
    // Pointers into selectedDataList are fine here because it has stopped growing; they must not
    // outlive this method, since OnAppRequest erases entries.
    std::vector<const InvitableFriendData*> shown;
    for (const SelectData& data : selectedDataList) shown.push_back(&data.friendData);
    std::ranges::stable_sort(shown,
                             [](const auto* a, const auto* b) { return CompareTexts(a->name, b->name) < 0; });
    std::vector<std::string> ids;
    for (const auto* data : shown) ids.push_back(data->id);
    // Without friends the window still goes on to CONNECT; the explanation changes and the buttons
    // stay off.
    if (ids.empty()) return explainLabel->SetText(InviteText("MSG_ID_GAME_INV_NONE"));
    const auto& cells = scrollView->AllocateGrid(ids, [self = Ref(this)](const EventBase& event) {
        if (self) self->CreateFriendUI(*UISimpleScrollView::Location::ToLocation(event));
    });
    // ApplyFilter and OnAppRequest hide and remove rows by this cell, so each entry has to know
    // its own.
    for (const auto& [key, cell] : cells) {
        if (SelectData* const data = FindData(cell->id)) data->friendUI = cell->location();
    }
}

// Runs once, after CreateList, because the step moves on to END right away. Another run would
// register the handlers again.
void UIFriendInviteWindow::Connect() {
    searchField->SetHint(MsgManager::GetText("MSG_ID_GAME_FRIEND_SEARCH"));
    searchField->onChange().Add({this, &UIFriendInviteWindow::OnChangeSendSearchField});
    inviteButton->AddDeleTriggerEvent({this, &UIFriendInviteWindow::OnRequestBtn});
    selectAllButton->AddDeleTriggerEvent({this, &UIFriendInviteWindow::SelectAll});
}

// Fills one cell with a copy of the form. A widget that the form lacks is skipped, and a cell
// whose friend is no longer in the list stays empty.
void UIFriendInviteWindow::CreateFriendUI(const UISimpleScrollView::Location& cell) {
    SelectData* const data = FindData(cell.id);
    if (!data) return;
    const ObjectRef row = ShowCopy(*friendForm, cell.location());
    const InvitableFriendData& user = data->friendData;
    if (const auto icon = row->GetComponentInChildren<UI_UserIcon>(true)) {
        icon->InitFB_Inv(user.name, user.picURL, 50, 50);
    }
    if (const auto label = SafeGetComponentInChildren<Label>(row, "FriendnameTxt_label")) {
        label->SetText(user.name);
    }
    if (const auto box = SafeGetComponentInChildren<Button>(row, "Checkbox")) {
        // The handler keeps the id and not the entry: erasing invited friends moves the others
        // within the vector, and a stored pointer would then lead to the wrong one.
        box->AddDeleTriggerEvent(
            Callback<>(this, [id = cell.id](UIFriendInviteWindow& self) { self.OnClickSwitchBtn(id); }));
        scrollView->DragWith(&box->object());
    }
    data->checkUI = SafeGetComponentInChildren<Sprite>(row, "checkBox_check");
    // The entry can have been ticked by SelectAll before its row existed, when checkUI was still
    // null. This brings the new row in line with it.
    SetSelected(*data, data->isSelected);
}

// Searches from the front and returns null for an unknown id. The pointer holds only until
// selectedDataList next grows or shrinks.
UIFriendInviteWindow::SelectData* UIFriendInviteWindow::FindData(const std::string& id) {
    const auto data =
        std::ranges::find_if(selectedDataList, [&](const auto& one) { return one.friendData.id == id; });
    return data == selectedDataList.end() ? nullptr : &*data;
}

// ---- Choosing

void UIFriendInviteWindow::SetSelected(SelectData& data, bool isSelected) {
    data.isSelected = isSelected;
    if (data.checkUI) data.checkUI->object().SetActive(isSelected);
}

void UIFriendInviteWindow::OnClickSwitchBtn(const std::string& id) {
    if (SelectData* const data = FindData(id)) SetSelected(*data, !data->isSelected);
}

// A second tap takes the whole selection back.
void UIFriendInviteWindow::SelectAll() {
    // Takes the first 20 entries at most, in the order of selectedDataList and not of the rows.
    // With 35 friends, a first tap ticks entries 0 to 19 and keeps what was ticked by hand further
    // back. A second tap finds those 20 ticked and clears all 35.
    const std::size_t count = std::min<std::size_t>(selectedDataList.size(), INVITE_MAX_NUM);
    bool wereAllSelected = true;
    for (std::size_t i = 0; i < count; ++i) {
        // Has to be read before the next line sets the tick, or the result would be true every
        // time.
        wereAllSelected &= selectedDataList[i].isSelected;
        SetSelected(selectedDataList[i], true);
    }
    if (!wereAllSelected) return;
    for (SelectData& data : selectedDataList) SetSelected(data, false);
}

void UIFriendInviteWindow::UpdateBtn() {
    const auto enable = [](const Ref<Button>& button, bool isEnabled) {
        // IsProhibited() is the opposite of enabled, so equal values mean that the button is in
        // the wrong state. A prohibited button that should be enabled compares true with true and
        // is switched; one already enabled gives false against true and is left alone. SetEnable
        // is thus called on a change only, although this runs at every update.
        if (button->IsProhibited() == isEnabled) button->SetEnable(isEnabled);
    };
    enable(selectAllButton, !selectedDataList.empty());
    enable(inviteButton, std::ranges::any_of(selectedDataList, &SelectData::isSelected));
}

// ---- Looking for somebody

void UIFriendInviteWindow::UpdateStay() {
    const bool isWriting = searchField->writing();
    // True only in the update in which the player leaves the field: writing last time, not writing
    // now. This applies a text that was typed without a return.
    if (isSelectedNow && !isWriting) ApplyFilter(searchField->text());
    isSelectedNow = isWriting;
    UpdateBtn();
}

// Filters while the player is still writing in two cases only: a return was typed, or the field
// was emptied. Typing "an" does nothing yet; "an" plus a return has the break removed, is put back
// as "an" and is then applied.
void UIFriendInviteWindow::OnChangeSendSearchField() {
    std::string text = searchField->text();
    const bool hasReturn =
        std::erase_if(text, [](char letter) { return letter == '\n' || letter == '\r'; }) > 0;
    if (hasReturn) searchField->SetText(text);
    if (hasReturn || text.empty()) ApplyFilter(text);
}

// Rows come back at the end of the list, so all of them leave it first. Nothing moves for a part that is
// shown already: the tap that takes the focus from the field may be meant for a row.
void UIFriendInviteWindow::ApplyFilter(const std::string& part) {
    // Stores the new part and compares the old one in a single step. shownPart_ begins empty, so
    // leaving an untouched field changes nothing, and neither does leaving it after a return has
    // applied the same text.
    if (std::exchange(shownPart_, part) == part) return;
    std::vector<SelectData*> rows;
    for (SelectData& data : selectedDataList) {
        data.isVisible = ContainsText(data.friendData.name, part);
        scrollView->SetHideFlag(data.friendUI, true);
        rows.push_back(&data);
    }
    // Rows come back in the order in which they are unhidden below, so the entries are put into
    // the order that CreateList used for the cells.
    std::ranges::stable_sort(rows, [](const SelectData* a, const SelectData* b) {
        return CompareTexts(a->friendData.name, b->friendData.name) < 0;
    });
    scrollView->RemoveFillObjects(false);
    for (const SelectData* data : rows) {
        if (data->isVisible) scrollView->SetHideFlag(data->friendUI, false);
    }
    scrollView->Reflection();
}

// ---- Inviting

void UIFriendInviteWindow::OnRequestBtn() {
    std::vector<std::string> ids;
    for (const SelectData& data : selectedDataList) {
        // Hidden rows count as well: a tick outlasts a search that no longer shows the friend.
        if (data.isSelected) ids.push_back(data.friendData.id);
    }
    if (ids.empty()) return;
    FacebookManager::AppRequest(ids, InviteText("MSG_ID_GAME_INV_FB_UI_TITLE"),
                                InviteText("MSG_ID_GAME_INV_FB_UI_MESSAGE"), "",
                                [self = Ref(this)](const FacebookAppRequestResponse& answer) {
                                    if (self) self->OnAppRequest(answer);
                                });
}

void UIFriendInviteWindow::OnAppRequest(const FacebookAppRequestResponse& answer) {
    // After an error or a cancelled request nothing is touched, so the ticks stay and the player
    // can send again.
    if (!answer || answer.isError() || answer.isCancelled() || !answer.to()) return;
    FacebookInviteParam invited;
    for (const std::string& id : answer.to()) invited.AddAddressee(id);
    std::vector<ObjectRef> cells;
    // Goes from the back so that erasing does not shift entries still to be visited. With three
    // entries, of which 0 and 2 are ticked, it erases 2, passes 1 and erases 0. Token and cell are
    // taken first, because the entry is gone afterwards.
    for (std::size_t i = selectedDataList.size(); i-- > 0;) {
        if (!selectedDataList[i].isSelected) continue;
        invited.AddToken(selectedDataList[i].friendData.id);
        cells.push_back(selectedDataList[i].friendUI);
        selectedDataList.erase(selectedDataList.begin() + static_cast<std::ptrdiff_t>(i));
    }
    scrollView->RemoveContents(cells, true);
    UISimpleMessageWindow::CreateUI(
        {.text = InviteText("MSG_ID_GAME_INV_SUCCESS"), .btnText = InviteText("MSG_ID_GAME_COMMON_BTN_OK")});
    GameConnectionManager::NoticeInvite(JsonConverter(invited), {});
    Work::flag()->SetFlag(UserFlagID::ID::USER_FLAG_INVITED_FRIEND, true);
}

}  // namespace Kd521
