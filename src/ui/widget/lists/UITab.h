// A tab of a window: its button shows a page and looks pressed while it is shown.
#pragma once

#include "engine/ui/Sprite.h"
#include "ui/widget/lists/UIView.h"
#include "ui/window/Button.h"

namespace Kd521 {

class UITab : public SceneObjectBase {
public:
    static constexpr Color DISABLE_COLOR = Color::Rgb(0xC0C0C0);  // of the icon of a page that is not shown

    const Ref<Button_Box>& button();
    const Ref<Sprite>& buttonSprite() { return button()->uiSprite(); }
    const Ref<UIView>& view() const { return view_; }

    void EnableTabButton();
    void DisableTabButton(bool displayButton);

    // Show or hide the page, if the tab has one.
    virtual void EnableView();
    virtual void DisableView();

protected:
    void FrameUpdate() override;

private:
    Ref<UIView> view_;
    Ref<Sprite> icon_;
    Ref<Button_Box> button_;
    bool isEnableView_ = false;

    TEMPLATE_FIELDS(UITab, view_, icon_)
};

}  // namespace Kd521
