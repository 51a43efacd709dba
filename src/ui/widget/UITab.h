// A tab of a window: its button shows a page and looks pressed while it is shown.
#pragma once

#include "engine/ui/Sprite.h"
#include "ui/widget/UIView.h"
#include "ui/window/Button.h"

namespace Kd521 {

class UITab : public PjSystem::SceneObjectBase {
public:
    static constexpr engine::Color DISABLE_COLOR =
        engine::Color::Rgb(0xC0C0C0);  // of the icon of a page that is not shown

    const engine::Ref<Kd384varn::Button_Box>& button();
    const engine::Ref<engine::Sprite>& buttonSprite() { return button()->uiSprite(); }
    const engine::Ref<UIView>& view() const { return view_; }

    void EnableTabButton();
    void DisableTabButton(bool displayButton);

    // The page, if it has one.
    virtual void EnableView();
    virtual void DisableView();

protected:
    void FrameUpdate() override;

private:
    engine::Ref<UIView> view_;
    engine::Ref<engine::Sprite> icon_;
    engine::Ref<Kd384varn::Button_Box> button_;
    bool isEnableView_ = false;

    TEMPLATE_FIELDS(UITab, view_, icon_)
};

}  // namespace Kd521
