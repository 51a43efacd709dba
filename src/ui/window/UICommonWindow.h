// The base of most windows: opens itself as a board with the dim mask, and closes with its close button.
//
//     class UICoinToss : public UICommonWindow { ... };            // its template is Message/CoinToss
//
//     const auto window = UICommonWindow::CreateUI<UICoinToss>("CoinToss");
//     if (window) co_await window->WaitUntilClosed();              // none when it cannot be opened
//
// A template without code of its own is opened by its name alone: UICommonWindow::CreateUI("Notice").
#pragma once

#include "core/SceneObjects.h"
#include "ui/window/BoardOptions.h"
#include "ui/window/Button.h"
#include "ui/window/UIBoardBase.h"

namespace Kd521 {

// What the close button does.
class CloseButtonType {
public:
    MEMBER_ENUM(ID, NULL_, CLOSE, NO_CLOSE_BUTTON, CUSTOM)
};

class UICommonWindow : public UIBoardBase {
public:
    static const char* const PARENT_DIRECTORY;
    static constexpr const char* CLOSE_BTN = "s_UiCloseBtn_button";
    static constexpr const char* CLOSE_BTN2 = "CloseButton";
    static constexpr std::int32_t DELAY_CLOSE_MILLI_SECONDS = 1000;

    // --- opening; the window of a template without a component of the type gets one ---
    // A window that cannot be opened counts as closed: the callback runs at once.
    template <class T = UICommonWindow>
    static Ref<T> CreateUI(const std::string& windowName, const BoardOptions& options = {},
                           Callback<> onClose = {});
    // Over when the window has closed.
    static Task<void> CreateUIAsync(std::string windowName, BoardOptions options = {});

    // --- closing later, in real time ---
    Task<void> DelayCloseAsync(std::int32_t delayMilliSeconds);
    // Starts the state, or without one the trigger "out", and closes the window after the length of the clip.
    Task<void> DelayCloseForOutAnimAsync(Ref<Animator> animator, std::string outMotionName,
                                         std::optional<std::string> outStateName = {});

    const Ref<Button>& closeButton();
    // A button over the whole screen, for one click. None when the scene has no generator for them.
    Ref<Button> CreateFullScreenButton(Callback<> onClick);

    // The name under which the board manager knows the window.
    virtual std::string windowName() const { return commonWindowName_; }

protected:
    void Reset() override;
    void UpdateInit() override;
    void UpdateClose() override;
    virtual void OnClickCustomCloseButton() {}

    void SetCloseButton();
    void InitCloseButton();
    bool IsRootWindow() const;  // at most one other window is open
    void CloseBoard();
    // Leaves the mask to others and the object to its animation, which destroys it at its end.
    void ReplaceMask();

    Ref<Button> closeButton_;
    CloseButtonType::ID closeButtonType_ = CloseButtonType::ID::CLOSE;

private:
    static constexpr std::int32_t ONE_WINDOW_AND_MASK = 2;

    static std::string OpenBoard(const std::string& windowName, const BoardOptions& options,
                                 const Callback<>& onClose);
    static ObjectRef ObjectOf(const std::string& board);
    void SetUp(const std::string& board, Callback<> onClose);
    void Leave(const std::function<void(const Ref<Animator>&)>& leave);

    std::string commonWindowName_;

    TEMPLATE_FIELDS(UICommonWindow, closeButton_, closeButtonType_)
};

template <class T>
Ref<T> UICommonWindow::CreateUI(const std::string& windowName, const BoardOptions& options,
                                Callback<> onClose) {
    const std::string board = OpenBoard(windowName, options, onClose);
    if (board.empty()) return nullptr;
    const Ref<T> window = ObjectOf(board)->GetOrAddComponent<T>();
    static_cast<UICommonWindow&>(*window).SetUp(board, std::move(onClose));
    return window;
}

}  // namespace Kd521
