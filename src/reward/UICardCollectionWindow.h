// The book of cards: those that the player has show their faces, those still to be won their backs.
#pragma once

#include "data/reward/CardDataParam.h"
#include "ui/widget/lists/UISimpleScrollView.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UICardCollectionWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "CardCollection";

    static void CreateUI();

    std::string windowName() const override { return WINDOW_NAME; }

protected:
    void Reset() override;
    void UpdateInit() override;

private:
    void CreateAllCards();
    void CreateCardButton(const CardDataParam& card, const UISimpleScrollView::Location& cell);
    void EnableCardCollision(bool enable);
    void SetScrollBarValue(float value);

    ObjectRef cardForm;
    Ref<UISimpleScrollView> simpleScrollView;
    Ref<Grid> uiGrid;
    Ref<DragScroll> dragScrollView;
    bool isFilled_ = false;

    TEMPLATE_FIELDS(UICardCollectionWindow, cardForm, simpleScrollView, uiGrid, dragScrollView)
};

// Opens the book of cards.
class UICardCollectionButton : public SceneObjectBase {
protected:
    void OnStart() override;

private:
    const Ref<Button>& uiButton();

    Ref<Button> uiButton_;
};

}  // namespace Kd521
