/*
 * Lets the player choose friends to ask into the room. The open button fetches the invitable
 * friends from the server, and the answer first builds the window and then goes into
 * WorkSlotWithOthers as the list of invitable users. The window makes one row per search ID,
 * watches InvitableCount() and drops the rows whose ID is no longer invitable. A row's invite
 * button tells WorkSlotWithOthers about the invitation before it sends the room info to the
 * server.
 */
#include "gift/UIInviteRoomSelectWindow.h"

#include "core/CollisionLinker.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/gift/WorkSlotWithOthers.h"
#include "engine/FieldReader.h"
#include "ui/dialog/UIWaitForOrderWindow.h"

namespace Kd521 {

REGISTER_COMPONENT(UIInviteRoomButton)
REGISTER_COMPONENT(UIInviteRoomSelectContent)
REGISTER_COMPONENT(UIInviteRoomSelectWindow)
REGISTER_COMPONENT(UIOpenInviteRoomSelectButton)

// ---- A player's row

Task<void> UIInviteRoomButton::Request() {
    // Disabled before the first wait, so that a second tap cannot start another request. Nothing
    // here enables the button again.
    button()->Disable(true);
    Work::SlotWithOthers()->InviteUser(SearchID);
    if (!WorkSlotWithOthers::IsEnableSlotWithOthers()) co_return;
    const auto info = SendRoomInfoRequestParam::CreateInviteRoomInfo(SearchID);
    co_await AsyncNetworkManager::SendRequestAsync(Ref(NewObject<ApiSendRoomInfoRequest>(info)));
}

void UIInviteRoomSelectContent::InitContent(const IUserBasicParam& user, std::int32_t baseDepth) {
    // The row and its invite button keep the same ID: the button asks by it, and the window tests
    // it to decide whether the row stays.
    SearchID = inviteButton->SearchID = user.searchID();
    profileButton->SetUserSearchID(user.searchID());
    profileButton->IsInFriendRequest = true;
    nameLabel->SetText(MsgManager::GetFirstName(user.name()));
    facebookIcon->Init(user.facebookID());
    // The three panels stack above the scroll view's own panel. With a base depth of 10 they get
    // 11, 12 and 13, so the frame lies over the mask and the content over both.
    iconMaskPanel->SetDepth(baseDepth + 1);
    iconFramePanel->SetDepth(baseDepth + 2);
    contentPanel->SetDepth(baseDepth + 3);
}

void UIInviteRoomSelectContent::SetDragScrollView(const ObjectRef& area, const Ref<BoxCollider>& collider) {
    for (const Ref<Button>& button : {inviteButton->button(), profileButton->button()}) {
        CollisionLinker::Add(&button->object(), area, collider);
    }
}

// ---- The window

void UIInviteRoomSelectWindow::CreateUI(const JsonList<InvitableUserParam>& users) {
    const auto window = UICommonWindow::CreateUI<UIInviteRoomSelectWindow>(WINDOW_NAME);
    if (!window) return;
    Friends friends;
    for (const InvitableUserParam user : users) friends.push_back(FriendPlayerData::Create(user));
    window->CreateRequestContents(friends);
    window->InitObserver();
}

void UIInviteRoomSelectWindow::CreateUIForDebug(const Friends& friends) {
    // No observer is started here, so friends whom WorkSlotWithOthers does not know keep their
    // rows.
    const auto window = UICommonWindow::CreateUI<UIInviteRoomSelectWindow>(WINDOW_NAME);
    if (window) window->CreateRequestContents(friends);
}

void UIInviteRoomSelectWindow::CreateRequestContents(const Friends& friends) {
    noUsersView->SetActive(friends.empty());
    if (friends.empty()) return;
    std::vector<std::string> ids;
    Dictionary<std::string, Ref<FriendPlayerData>> byID;
    for (const auto& user : friends) {
        // A search ID that comes twice gets one row, for the first friend who has it: A, B, A
        // gives the rows A, B. The vector keeps the order, which the dictionary need not do.
        if (byID.try_emplace(user->searchID(), user).second) ids.push_back(user->searchID());
    }
    simpleScrollView->RemoveContents();
    contentList.clear();
    // The callback holds the window by Ref and the dictionary by copy, so it stays valid even when
    // a cell is filled after this method has returned. The unchecked find() relies on ids and byID
    // having been filled together.
    simpleScrollView->AllocateGrid(ids, [self = Ref(this), byID](const EventBase& event) {
        const auto cell = UISimpleScrollView::Location::ToLocation(event);
        const ObjectRef row = ShowCopy(self->contentForm->object(), cell->location());
        const auto content = row->GetComponent<UIInviteRoomSelectContent>();
        content->InitContent(*byID.find(cell->id)->second, self->scrollViewPanel->depth());
        content->SetDragScrollView(self->dragScrollViewObject, self->dragScrollViewCollider);
        self->contentList.push_back(content);
    });
    simpleScrollView->grid()->Reposition();
    scrollView->ResetPosition();
}

void UIInviteRoomSelectWindow::InitObserver() {
    Watch(*this, [] {
        // Without WorkSlotWithOthers the count is 0, which brings up the view for no users.
        return Work::SlotWithOthers() ? Work::SlotWithOthers()->InvitableCount() : 0;
    }).Subscribe([this](std::int32_t count) {
        UpdateScrollViewContents();
        noUsersView->SetActive(count < 1);
    });
}

void UIInviteRoomSelectWindow::UpdateScrollViewContents() {
    if (!Work::SlotWithOthers()) return;
    std::vector<ObjectRef> cells;
    // Goes backwards because erase() shifts the later rows down. When row 1 of 3 goes, row 2 moves
    // to its index but has been checked already, and row 0 is next.
    for (std::size_t i = contentList.size(); i-- > 0;) {
        const Ref<UIInviteRoomSelectContent> content = contentList[i];
        if (content && Work::SlotWithOthers()->IsInvitable(content->SearchID)) continue;
        // The scroll view removes cells, so the row's parent is collected and not the row. An
        // empty ref has no parent to ask for and is only erased from the list.
        if (content) cells.emplace_back(content->object().parent());
        contentList.erase(contentList.begin() + static_cast<std::ptrdiff_t>(i));
    }
    if (!cells.empty()) simpleScrollView->RemoveContents(cells, true);
}

// ---- The button that opens it

void UIOpenInviteRoomSelectButton::OnClickButton() {
    if (WorkSlotWithOthers::IsEnableSlotWithOthersSendRoomInfo()) Request();
}

// After a failure OnGetResponse() never runs: the sign of the request is closed here.
Task<void> UIOpenInviteRoomSelectButton::Request() {
    if (!WorkSlotWithOthers::IsEnableSlotWithOthers()) co_return;
    UIWaitForOrderWindow::CreateUI(false, true);
    const auto request = Ref(NewObject<ApiGetInvitableFriendsRequest>(&OnGetResponse));
    const bool isAnswered = co_await AsyncNetworkManager::SendRequestAsync(request);
    if (!isAnswered) UIWaitForOrderWindow::CloseUI();
}

void UIOpenInviteRoomSelectButton::OnGetResponse(const GetInvitableFriendsResponseParam& answer) {
    UIWaitForOrderWindow::CloseUI();
    if (!answer || !Work::SlotWithOthers()) return;
    UIInviteRoomSelectWindow::CreateUI(answer.users());
    Work::SlotWithOthers()->SetInvitableUserList(answer.users());
}

}  // namespace Kd521
