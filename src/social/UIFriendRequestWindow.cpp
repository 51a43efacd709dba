/*
 * Shows one row for each player who asks for friendship and removes rows as requests are answered.
 * CreateUI opens the window, builds the rows and then starts an observer on the number of stored
 * requests. The buttons in a row change that store after the server has agreed, and the observer
 * reacts by comparing the rows with it, so buttons and window never call each other.
 */
#include "social/UIFriendRequestWindow.h"

#include "core/CollisionLinker.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/social/WorkIngameFriendRequests.h"
#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(UIFriendRequestContent)
REGISTER_COMPONENT(UIFriendRequestWindow)

// ---- One request

void UIFriendRequestContent::InitContent(const FriendRequestUserParam& request) {
    // Row and buttons must hold the same ID: the buttons send it to the server, and RemoveAnswered
    // looks up the row's copy in the store.
    SearchID = approveButton->SearchID = rejectButton->SearchID = request.searchID();
    profileButton->SetUserSearchID(request.searchID());
    profileButton->IsInFriendRequest = true;
    nameLabel->SetText(MsgManager::GetFirstName(request.name()));
    facebookIcon->Init(request.facebookID());
}

void UIFriendRequestContent::SetDragScrollView(const ObjectRef& area, const Ref<BoxCollider>& collider) {
    for (const Ref<Button>& button :
         {profileButton->button(), approveButton->button(), rejectButton->button()}) {
        CollisionLinker::Add(&button->object(), area, collider);
    }
}

// ---- The window

void UIFriendRequestWindow::CreateUI(const std::vector<FriendRequestUserParam>& requests) {
    const auto window = UICommonWindow::CreateUI<UIFriendRequestWindow>(WINDOW_NAME);
    if (!window) return;
    window->CreateRequestContents(requests);
    // Comes after the rows, so that contentList is already filled when the observer first runs.
    window->InitObserver();
}

void UIFriendRequestWindow::CreateRequestContents(const std::vector<FriendRequestUserParam>& requests) {
    if (requests.empty()) return;
    std::vector<std::string> ids;
    Dictionary<std::string, FriendRequestUserParam> byID;
    for (const FriendRequestUserParam& request : requests) {
        // The first request with an ID wins, and only a new ID joins the list. Requests from A, B,
        // A give two rows, A and then B.
        if (byID.try_emplace(request.searchID(), request).second) ids.push_back(request.searchID());
    }
    simpleScrollView->RemoveContents();
    contentList.clear();
    // The callback keeps its own copy of byID, because the local map ends with this method. The
    // cells are made from ids, and each of those has an entry in the map, so the lookup below
    // finds one.
    simpleScrollView->AllocateGrid(ids, [self = Ref(this), byID](const EventBase& event) {
        const auto cell = UISimpleScrollView::Location::ToLocation(event);
        const ObjectRef row = ShowCopy(*self->friendRequestForm, cell->location());
        const auto content = row->GetComponent<UIFriendRequestContent>();
        content->InitContent(byID.find(cell->id)->second);
        content->SetDragScrollView(&self->simpleScrollView->dragScrollView()->object(),
                                   self->simpleScrollView->dragScrollCollider());
        self->contentList.push_back(content);
    });
    simpleScrollView->grid()->Reposition();
    simpleScrollView->scrollView()->ResetPosition();
}

void UIFriendRequestWindow::InitObserver() {
    Watch(*this, [] {
        return Work::FriendRequests() ? Work::FriendRequests()->Count() : 0;
    }).Subscribe([this](std::int32_t count) {
        // A missing store counts as 0: noRequestView is shown, but RemoveAnswered returns early
        // and leaves the rows.
        RemoveAnswered();
        noRequestView->SetActive(count < 1);
    });
}

void UIFriendRequestWindow::RemoveAnswered() {
    if (!Work::FriendRequests()) return;
    std::vector<ObjectRef> cells;
    // Runs from the back, so that erasing does not shift entries still to be checked. With rows 0,
    // 1, 2 and row 1 answered, 2 is kept, 1 is erased, and 0 is still at its index.
    for (std::size_t i = contentList.size(); i-- > 0;) {
        const Ref<UIFriendRequestContent> content = contentList[i];
        if (content && Work::FriendRequests()->ContainsKey(content->SearchID)) continue;
        // The row was copied into a cell, so its parent is what the scroll view has to remove. A
        // row that no longer exists only leaves contentList.
        if (content) cells.emplace_back(content->object().parent());
        contentList.erase(contentList.begin() + static_cast<std::ptrdiff_t>(i));
    }
    if (!cells.empty()) simpleScrollView->RemoveContents(cells, true);
}

}  // namespace Kd521
