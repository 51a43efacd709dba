// The plainest button: tells each click.
#pragma once

#include "engine/ui/Sprite.h"
#include "engine/ui/PointerListener.h"

namespace engine {

class ClickButton : public Component, public PointerListener {
public:
    // While it is off it shows so and gives no clicks.
    bool clickable() const { return clickable_; }
    void SetClickable(bool clickable);

    CallbackList<>& onClick() { return onClick_; }

    void OnPress(bool pressed) override;
    void OnClick() override;

protected:
    void OnStart() override;

private:
    void ShowState();

    CallbackList<> onClick_;
    bool clickable_ = true;
    bool pressed_ = false;

    TEMPLATE_FIELDS(ClickButton, onClick_, clickable_)
};

}  // namespace engine
