/*
 * Lists the player's own cards in a scrolling grid and returns the id of the chosen one to an
 * awaiting caller. A click on a card goes through its button to the shared selection, which asks
 * for confirmation and stores the resulting id. Only a confirmed result runs the callback that
 * closes the window, which in turn lets CreateUIAsync return.
 */
#include "reward/UISingleCardSelectWindow.h"

#include "data/reward/CardDataManager.h"
#include "engine/FieldReader.h"
#include "reward/UICollectionCardImage.h"
#include "reward/UIFavoriteCardConfirmWindow.h"
#include "ui/widget/pictures/UISpriteUtil.h"

namespace Kd521 {

REGISTER_COMPONENT(UICardSelectSelectButton)
REGISTER_COMPONENT(UISingleCardSelect)
REGISTER_COMPONENT(UISingleCardSelectWindow)

// ---- One card

void UICardSelectSelectButton::Init(const std::string& cardID) {
    card_ = CardDataManager::GetCard(cardID);
    UISpriteUtil::ChangeSprite(frame_, UICollectionCardImage::FrameOf(card_),
                               UISpriteUtil::CHG_ATLAS_SPRITE_MODE::NOP);
    ChangaCardAtlasAsync();
}

Task<void> UICardSelectSelectButton::ChangaCardAtlasAsync() {
    co_await UISpriteUtil::ChangeCardImageAsync(cardImage_, specialCard_, card_);
    // The button may have been removed while the image loaded, so its members are touched only
    // after this test.
    if (!alive()) co_return;
    selectCursor_->SetActive(false);
    selectBtn_->SetDeleTriggerEvent({this, &UICardSelectSelectButton::OnClick});
}

void UICardSelectSelectButton::FrameUpdate() {
    // Asks the shared selection in each frame, so the cursor leaves the old card and marks the new
    // one without the cards knowing of each other.
    selectCursor_->SetActive(IsSelected());
}

// ---- All cards

void UISingleCardSelect::CreateAllCards(const std::vector<std::string>& cardIDs) {
    simpleScrollView->AllocateGrid(cardIDs, [self = Ref(this)](const EventBase& event) {
        const auto cell = UISimpleScrollView::Location::ToLocation(event);
        const ObjectRef card = ShowCopy(*self->favoriteSelectCardForm, cell->location());
        card->GetComponentInChildren<UICardSelectSelectButton>(true)->Init(cell->id, self);
        // The buttons cover parts of the list, so each is tied to the scroll view for drags that
        // begin on it.
        for (const auto& button : card->GetComponentsInChildren<Button>(true))
            self->simpleScrollView->DragWith(&button->object());
    });
}

void UISingleCardSelect::UnSelect(const std::string& cardID) {
    // A card that is no longer the chosen one is ignored.
    if (cardID == selectedCardID_) ConfirmAsync("");
}

Task<void> UISingleCardSelect::ConfirmAsync(std::string cardID) {
    const auto result =
        co_await UIFavoriteCardConfirmWindow::CreateUIAsync(CardDataManager::GetCard(cardID), false);
    // The confirm window's id is taken over even after a cancel; the callback is not run then, and
    // the window stays open.
    selectedCardID_ = result.favoriteCardID;
    if (!result.isCanceled) onConfirmOK_();
}

// ---- The window

Task<std::string> UISingleCardSelectWindow::CreateUIAsync(std::string initSelectCardID) {
    constexpr std::int32_t NESTING_PANEL = 150;
    const auto window =
        UICommonWindow::CreateUI<UISingleCardSelectWindow>(WINDOW_NAME, {.nestingPanelNo = NESTING_PANEL});
    // The caller gets the first choice back, so a window that fails to open changes nothing.
    if (!window) co_return initSelectCardID;
    const auto select = window->singleCardSelect;
    select->InitSelect(initSelectCardID);
    select->SetConfirmOKCallback({window, &UISingleCardSelectWindow::Close});
    co_await window->WaitUntilClosed();
    co_return select->SelectedCardID();
}

void UISingleCardSelectWindow::Reset() {
    UICommonWindow::Reset();
    singleCardSelect = GetComponent<UISingleCardSelect>();
}

void UISingleCardSelectWindow::UpdateOpen() {
    UICommonWindow::UpdateOpen();
    std::vector<std::string> cardIDs;
    for (const CardDataParam& card : CardDataManager::GetMyCardList()) cardIDs.push_back(card.cardID());
    noCardsView->SetActive(cardIDs.empty());
    singleCardSelect->CreateAllCards(cardIDs);
}

}  // namespace Kd521
