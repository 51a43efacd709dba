/*
 * Shades the widget by the button's state and passes clicks on to its callbacks while it is
 * clickable.
 */
#include "engine/ui/ClickButton.h"

#include "engine/FieldReader.h"

namespace engine {

REGISTER_COMPONENT(ClickButton)

void ClickButton::OnStart() {
    ShowState(false);
}

void ClickButton::SetClickable(bool clickable) {
    clickable_ = clickable;
    ShowState(false);
}

void ClickButton::ShowState(bool pressed) {
    constexpr Color PRESSED{0.8F, 0.8F, 0.8F}, OFF{0.5F, 0.5F, 0.5F};
    if (const auto widget = GetComponent<Widget>()) {
        // Kept before the first shading, so that shades do not multiply. Alpha is taken afresh,
        // which leaves fades alone.
        if (!usual_) usual_ = widget->color();
        const Color shade = !clickable_ ? OFF : pressed ? PRESSED : WHITE;
        widget->SetColor((*usual_ * shade).WithAlpha(widget->alpha()));
    }
}

void ClickButton::OnPress(bool pressed) {
    if (clickable_) ShowState(pressed);
}

void ClickButton::OnClick() {
    if (clickable_) onClick_.Run();
}

}  // namespace engine
