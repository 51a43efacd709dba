// Lets the player choose one of the own cards.
#pragma once

#include "data/reward/CardDataParam.h"
#include "ui/widget/lists/UISimpleScrollView.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

// Whoever keeps the choice, as the cards to choose from see it.
class ICardSelect {
public:
    virtual ~ICardSelect() = default;

    virtual void Select(const std::string& cardID) = 0;
    virtual void UnSelect(const std::string& cardID) = 0;
    virtual void ClearSelect() = 0;
    virtual bool IsSelected(const std::string& cardID) const = 0;
};

// One card to choose.
class UICardSelectSelectButton : public SceneObjectBase {
public:
    template <class Owner>
    void Init(const std::string& cardID, const Ref<Owner>& owner) {
        owner_ = &owner->object();
        uiCardSelect_ = owner.get();
        Init(cardID);
    }

    bool IsSelected() const { return card_ && owner_ && uiCardSelect_->IsSelected(card_.cardID()); }
    void Select() {
        if (card_ && owner_) uiCardSelect_->Select(card_.cardID());
    }
    void UnSelect() {
        if (card_ && owner_) uiCardSelect_->UnSelect(card_.cardID());
    }

protected:
    void FrameUpdate() override;

private:
    void Init(const std::string& cardID);
    Task<void> ChangaCardAtlasAsync();  // the card reacts once it can be seen
    void OnClick() { IsSelected() ? UnSelect() : Select(); }

    Ref<Sprite> cardImage_, specialCard_, frame_;
    ObjectRef selectCursor_;
    Ref<Button> selectBtn_;
    CardDataParam card_{nullptr};
    ObjectRef owner_;
    ICardSelect* uiCardSelect_ = nullptr;  // valid as long as `owner_`

    TEMPLATE_FIELDS(UICardSelectSelectButton, cardImage_, specialCard_, frame_, selectCursor_, selectBtn_)
};

// The cards to choose from. Each choice has to be confirmed.
class UISingleCardSelect : public SceneObjectBase, public ICardSelect {
public:
    void InitSelect(const std::string& cardID) { selectedCardID_ = cardID; }
    void SetConfirmOKCallback(Callback<> onConfirmOK) { onConfirmOK_ = std::move(onConfirmOK); }
    void CreateAllCards(const std::vector<std::string>& cardIDs);

    void Select(const std::string& cardID) override { ConfirmAsync(cardID); }
    void UnSelect(const std::string& cardID) override;  // offers to have no favourite
    void ClearSelect() override { selectedCardID_.clear(); }
    bool IsSelected(const std::string& cardID) const override { return cardID == selectedCardID_; }

    const std::string& SelectedCardID() const { return selectedCardID_; }

protected:
    void OnRemove() override { onConfirmOK_ = {}; }

private:
    Task<void> ConfirmAsync(std::string cardID);

    ObjectRef favoriteSelectCardForm;
    Ref<UISimpleScrollView> simpleScrollView;
    Callback<> onConfirmOK_;
    std::string selectedCardID_;

    TEMPLATE_FIELDS(UISingleCardSelect, favoriteSelectCardForm, simpleScrollView)
};

class UISingleCardSelectWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "SelectFavoriteCardWindow";

    // The id of the card that was chosen; empty when the player wants none.
    static Task<std::string> CreateUIAsync(std::string initSelectCardID);

    std::string windowName() const override { return WINDOW_NAME; }

protected:
    void Reset() override;
    void UpdateOpen() override;

private:
    Ref<UISingleCardSelect> singleCardSelect;
    ObjectRef noCardsView;

    TEMPLATE_FIELDS(UISingleCardSelectWindow, singleCardSelect, noCardsView)
};

}  // namespace Kd521
