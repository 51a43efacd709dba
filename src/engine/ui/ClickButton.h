// The plainest button: tells each click on its collider, and looks pressed meanwhile.
#pragma once

#include "engine/ui/PointerListener.h"
#include "engine/ui/Widget.h"

namespace engine {

class ClickButton : public Component, public PointerListener {
public:
    // A button that is not clickable is greyed and tells no clicks.
    bool clickable() const { return clickable_; }
    void SetClickable(bool clickable);

    CallbackList<>& onClick() { return onClick_; }

    void OnPress(bool pressed) override;
    void OnClick() override;

protected:
    void OnStart() override;

private:
    void ShowState(bool pressed);

    CallbackList<> onClick_;
    bool clickable_ = true;
    std::optional<Color> usual_;  // the colour of the widget on the object, once it was shown in another

    TEMPLATE_FIELDS(ClickButton, onClick_, clickable_)
};

}  // namespace engine
