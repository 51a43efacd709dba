#include "net/UIErrorWindow.h"

#include "engine/FieldReader.h"
#include "net/GameHooks.h"

namespace Kd521 {

REGISTER_COMPONENT(UIErrorWindow)

engine::Ref<UIErrorWindow> UIErrorWindow::CreateUI(Content content) {
    if (IsOpen()) return nullptr;
    const auto window = Create<UIErrorWindow>("Prefab/ErrorWindow.prefab");
    if (!window) return nullptr;
    open_ = window;
    window->canvas_.Hide();
    window->Fill(content);
    return window;
}

void UIErrorWindow::Fill(const Content& content) {
    title_->SetText(content.title);
    text_->SetText(content.text);

    const auto show = [&](const engine::Ref<engine::ClickButton>& button, const std::string& text,
                          engine::Callback<> first, engine::Callback<> action) {
        button->object().SetActive(true);
        button->GetComponentInChildren<engine::Label>()->SetText(text);
        button->onClick().Add([this, first, action] {
            if (std::exchange(isPressed_, true)) return;
            first();
            action();
        });
    };
    const engine::Callback<> close(this, &UIErrorWindow::Close);
    if (content.mode == BTN_MODE::ONE) {
        engine::Callback<> first;
        if (content.canButtonClose && content.buttonID == BTN_ID::DEFAULT) first = close;
        if (content.canButtonClose && content.buttonID == BTN_ID::OK_SHUTDOWN) first = [] { gameHooks.quit(); };
        show(singleButton_, content.firstText, first, content.firstAction);
    } else if (content.mode == BTN_MODE::TWO) {
        const engine::Callback<> first = content.canButtonClose ? close : engine::Callback<>();
        show(leftButton_, content.firstText, first, content.firstAction);
        show(rightButton_, content.secondText, first, content.secondAction);
    }
}

void UIErrorWindow::Close() {
    if (open_.get() != this) return;
    open_ = nullptr;
    canvas_.Show();
    Release();
    object().Destroy();
}

}  // namespace Kd521
