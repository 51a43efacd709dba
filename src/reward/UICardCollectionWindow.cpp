/*
 * Builds the card book as a grid with one cell per visible card, and the button that opens it. The
 * first UpdateInit turns the card list into cell ids and a lookup map; the scroll view then calls
 * back with a cell, which is filled from a copy of cardForm. A card with a face opens its details
 * when pressed, and the colliders below the window are off from just before that until the details
 * are done with.
 */
#include "reward/UICardCollectionWindow.h"

#include "core/CollisionLinker.h"
#include "data/player/WorkUserInfo.h"
#include "data/reward/CardDataManager.h"
#include "engine/FieldReader.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollBar.h"
#include "reward/UICardDetailWindowButton.h"
#include "reward/UICardReward.h"
#include "ui/window/ControlManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UICardCollectionWindow)
REGISTER_COMPONENT(UICardCollectionButton)

// ---- The button

const Ref<Button>& UICardCollectionButton::uiButton() {
    // A search that found nothing is repeated on the next call, as the field is still empty then.
    if (!uiButton_) uiButton_ = GetComponentInChildren<Button>(true);
    return uiButton_;
}

void UICardCollectionButton::OnStart() {
    if (!uiButton()) return;
    uiButton_->AddDeleTriggerEvent([] { UICardCollectionWindow::CreateUI(); });
    if (ControlManager::instance()) ControlManager::instance()->AddButton(uiButton_);
}

// ---- The window

void UICardCollectionWindow::CreateUI() {
    UICommonWindow::CreateUI<UICardCollectionWindow>(WINDOW_NAME,
                                                     {.nestingPanelNo = 1, .maskCollider = false});
}

void UICardCollectionWindow::Reset() {
    UICommonWindow::Reset();
    simpleScrollView = GetComponentInChildren<UISimpleScrollView>(true);
    uiGrid = SafeGetComponent<Grid>(SafeFindChildren(&object(), "ui_grid"));
    dragScrollView = SafeGetComponent<DragScroll>(SafeFindChildren(&object(), "drag_scroll_view"));
}

void UICardCollectionWindow::UpdateInit() {
    // The first call builds the cells and skips the base class; later calls go to the base class
    // alone, so the cards are not built twice.
    if (std::exchange(isFilled_, true)) return UICommonWindow::UpdateInit();
    CreateAllCards();
    SetScrollBarValue(0);
}

void UICardCollectionWindow::SetScrollBarValue(float value) {
    if (const auto bar = GetComponentInChildren<ScrollBar>(true)) bar->SetValue(value);
}

// ---- Cards

// A cell is known by the card's number in the book.
void UICardCollectionWindow::CreateAllCards() {
    Dictionary<std::string, CardDataParam> cards;
    std::vector<std::string> cells;
    for (const CardDataParam& card : CardDataManager::GetVisibleCardList()) {
        // The number is both cell id and map key. If two cards shared number 12, there would be
        // two cells "12", and both would show the later card.
        cells.push_back(std::to_string(card.priority()));
        cards.insert_or_assign(cells.back(), card);
    }
    simpleScrollView->RemoveContents();
    // The callback has its own copy of the map, since the local one ends with this function. The
    // lookup needs no check as long as the ids that come back are those handed over here, which
    // are the map's keys.
    simpleScrollView->AllocateGrid(cells, [self = Ref(this), cards](const EventBase& event) {
        const auto cell = UISimpleScrollView::Location::ToLocation(event);
        const CardDataParam& card = cards.find(cell->id)->second;
        // Being unowned hides a card of the normal map alone; an unowned card of another event
        // keeps its data.
        const bool isMissing = card.eventID() == WorkUserInfo::NORMAL_MAP && !card.IsOwned();
        self->CreateCardButton(isMissing ? CardDataParam(nullptr) : card, *cell);
    });
    uiGrid->Reposition();
}

void UICardCollectionWindow::CreateCardButton(const CardDataParam& card,
                                              const UISimpleScrollView::Location& cell) {
    const ObjectRef copy = ShowCopy(*cardForm, cell.location());
    if (const auto number = SafeGetComponent<Label>(SafeFindChildren(copy, "number"))) {
        number->SetText(cell.id);
        number->object().SetActive(!card);
    }
    if (const auto icon = copy->GetComponentInChildren<UICardRewardIcon>(true)) icon->setCard(card);
    const auto button = copy->GetComponentInChildren<UICardDetailWindowButton>(true);
    // A cell without a card needs no actions, because the button's Open returns before it would
    // run them.
    if (card) {
        button->SetOnPreOpen(
            Callback<>(this, [](UICardCollectionWindow& window) { window.EnableCardCollision(false); }));
        button->SetOnClose(
            Callback<>(this, [](UICardCollectionWindow& window) { window.EnableCardCollision(true); }));
    }
    button->SetCard(card);
    if (button->GetCollider()) {
        CollisionLinker::Add(&button->GetCollider()->object(), &dragScrollView->object(),
                             dragScrollView->GetComponent<BoxCollider>());
    }
}

// While a card is shown in full, none behind it reacts.
void UICardCollectionWindow::EnableCardCollision(bool enable) {
    for (const auto& collider : object().GetComponentsInChildren<BoxCollider>(true))
        collider->SetEnabled(enable);
}

}  // namespace Kd521
