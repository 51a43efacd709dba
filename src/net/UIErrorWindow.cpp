/*
 * Opens the error dialog, fills it and closes it again. CreateUI keeps the newest window in last_,
 * which is how IsOpen finds out whether another may open. Fill ties each shown button to a first
 * step, such as closing, and then to the caller's action.
 */
#include "net/UIErrorWindow.h"

#include "engine/FieldReader.h"
#include "engine/Game.h"

namespace Kd521 {

REGISTER_COMPONENT(UIErrorWindow)

Ref<UIErrorWindow> UIErrorWindow::CreateUI(Content content) {
    if (IsOpen()) return nullptr;
    const auto window = Create<UIErrorWindow>("Prefab/ErrorWindow.prefab");
    if (!window) return nullptr;
    // The earlier dialog has closed but may still be on its way out. It is removed only now, when
    // the new one is sure to exist.
    if (last_) last_->object().Destroy();
    last_ = window;
    window->canvas_.Hide();
    window->Fill(content);
    return window;
}

void UIErrorWindow::Fill(const Content& content) {
    title_->SetText(content.title);
    text_->SetText(content.text);

    const auto show = [&](const Ref<ClickButton>& button, const std::string& text, Callback<> first,
                          Callback<> action) {
        button->object().SetActive(true);
        button->GetComponentInChildren<Label>()->SetText(text);
        button->onClick().Add([this, first, action] {
            // The flag belongs to the window, so after a press on the left button the right one
            // does nothing either.
            if (std::exchange(isPressed_, true)) return;
            // Closing comes before the action, so that IsOpen is already false and the action can
            // open the next dialog.
            first();
            action();
        });
    };
    const Callback<> close(this, &UIErrorWindow::Close);
    if (content.mode == BTN_MODE::ONE) {
        Callback<> first;
        // With WINDOW_CLOSE, OK or CANCEL no first step is set, and only the action runs.
        if (content.canButtonClose && content.buttonID == BTN_ID::DEFAULT) first = close;
        if (content.canButtonClose && content.buttonID == BTN_ID::OK_SHUTDOWN)
            first = [] { Game::current().Quit(); };
        show(singleButton_, content.firstText, first, content.firstAction);
    } else if (content.mode == BTN_MODE::TWO) {
        const Callback<> first = content.canButtonClose ? close : Callback<>();
        show(leftButton_, content.firstText, first, content.firstAction);
        show(rightButton_, content.secondText, first, content.secondAction);
    }
}

void UIErrorWindow::Close() {
    if (!std::exchange(isOpen_, false)) return;
    canvas_.Show();
    Leave();
}

}  // namespace Kd521
