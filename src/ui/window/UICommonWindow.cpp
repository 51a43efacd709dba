/*
 * Opens windows as boards, connects their close button and takes them off the screen again.
 * UpdateInit attaches the button according to closeButtonType_. UpdateClose chooses between
 * closing the board and replacing the mask, and both ways run through Leave, which ends with the
 * base UpdateClose. The delayed closings wait first and then call Close like a button would.
 */
#include "ui/window/UICommonWindow.h"

#include "engine/FieldReader.h"
#include "ui/widget/motion/AnimatorExtension.h"
#include "ui/window/BoardManager.h"
#include "ui/window/FullScreenButtonGenerator.h"

namespace Kd521 {

REGISTER_COMPONENT(UICommonWindow)

const char* const UICommonWindow::PARENT_DIRECTORY = BoardManager::ROOT_PATH;

// ---- Opening

std::string UICommonWindow::OpenBoard(const std::string& windowName, const BoardOptions& options,
                                      const Callback<>& onClose) {
    std::string board = BoardManager::CreateBoard_(windowName, options);
    // No window came up that could close, so the caller is told at once and does not wait for
    // good.
    if (board.empty()) onClose();
    return board;
}

ObjectRef UICommonWindow::ObjectOf(const std::string& board) {
    // The record is used without a test, so the name has to be that of a board BoardManager knows.
    return BoardManager::GetMessageParam(board)->obj;
}

void UICommonWindow::SetUp(const std::string& board, Callback<> onClose) {
    commonWindowName_ = board;
    this->onClose.AddOnce(std::move(onClose));
}

Task<void> UICommonWindow::CreateUIAsync(std::string windowName, BoardOptions options) {
    const auto window = CreateUI(windowName, options);
    if (window) co_await window->WaitUntilClosed();
}

// ---- Its close button

void UICommonWindow::Reset() {
    SetCloseButton();
    // Only a missing button changes the type. When one is found, the type set before stays.
    if (!closeButton_) closeButtonType_ = CloseButtonType::ID::NO_CLOSE_BUTTON;
}

void UICommonWindow::SetCloseButton() {
    for (const char* const name : {CLOSE_BTN, CLOSE_BTN2}) {
        // The first name that leads to a Button wins, and a button already set is kept.
        if (!closeButton_) closeButton_ = SafeGetComponent<Button>(SafeFindChildren(&object(), name));
    }
}

const Ref<Button>& UICommonWindow::closeButton() {
    if (!closeButton_) SetCloseButton();
    return closeButton_;
}

void UICommonWindow::UpdateInit() {
    // Attached before the step moves on. A subclass that delays the base UpdateInit thereby delays
    // the close button too.
    InitCloseButton();
    UIBoardBase::UpdateInit();
}

void UICommonWindow::InitCloseButton() {
    using enum CloseButtonType::ID;
    // The call to closeButton also searches for the button if need be, so closeButton_ can be used
    // directly below.
    if (closeButtonType_ == NO_CLOSE_BUTTON || !closeButton()) return;
    if (closeButtonType_ == CLOSE) closeButton_->AddDeleTriggerEvent({this, &UICommonWindow::Close});
    if (closeButtonType_ == CUSTOM)
        closeButton_->AddDeleTriggerEvent({this, &UICommonWindow::OnClickCustomCloseButton});
}

Ref<Button> UICommonWindow::CreateFullScreenButton(Callback<> onClick) {
    return FullScreenButtonGenerator::CreateFullScreenButton(&object(), std::move(onClick));
}

// ---- Closing

void UICommonWindow::UpdateClose() {
    // The last window without an animator of its own replaces the mask; all others close their
    // board.
    if (IsRootWindow() && !GetComponent<Animator>())
        ReplaceMask();
    else
        CloseBoard();
}

bool UICommonWindow::IsRootWindow() const {
    return BoardManager::GetOpeningWindowCount() <= ONE_WINDOW_AND_MASK;
}

void UICommonWindow::CloseBoard() {
    Leave([this](const Ref<Animator>&) {
        // The picture has to be taken out before the board is closed, or it would go with the
        // window.
        LeavePicture();
        BoardManager::CloseBoard(windowName());
    });
}

void UICommonWindow::ReplaceMask() {
    Leave([this](const Ref<Animator>& animator) {
        BoardManager::ReplaceMask(&object());
        // Without the animation "out" nothing else would take the window off the screen.
        if (!HasOutParameter(animator)) object().Destroy();
    });
}

// The part common to both ways of closing. Without a usable record it returns before the base
// UpdateClose, so the step stays CLOSE and the next frame tries again.
void UICommonWindow::Leave(const std::function<void(const Ref<Animator>&)>& leave) {
    const auto record = BoardManager::GetMessageParam(windowName());
    if (!record) return;
    // A subclass may have destroyed the window just before.
    const bool isOwn = record->obj.get() == &object();
    if (record->isNull() && !isOwn) return;

    // Fetched before `leave` runs, since that may move the animator's object or destroy the
    // window.
    const auto animator = GetAnimator(record->obj);
    leave(animator);
    // LeavePicture sets "out" only if the window has a Panel, and ReplaceMask does not set it in
    // its own step, so it is set here for both.
    if (HasOutParameter(animator)) EnableWithSetBool(animator, "out", true);
    // Comes last, so that onClose callbacks find the board already dealt with.
    UIBoardBase::UpdateClose();
}

Task<void> UICommonWindow::DelayCloseAsync(std::int32_t delayMilliSeconds) {
    // Dividing by a double keeps fractions: 250 gives 0.25 seconds, where whole numbers would give
    // 0.
    co_await RealSeconds(delayMilliSeconds / 1000.0);
    // The window may have been destroyed during the wait.
    if (alive()) Close();
}

// The arguments are taken by value, because the coroutine goes on after the caller's own may be
// gone.
Task<void> UICommonWindow::DelayCloseForOutAnimAsync(Ref<Animator> animator, std::string outMotionName,
                                                     std::optional<std::string> outStateName) {
    const std::int32_t length = AnimUtil::GetAnimationMotionLengthMilliSecond(animator, outMotionName);
    // Without a state name the trigger "out" starts the motion; with one, that state is played
    // directly. The wait that follows lasts as long as the motion named by outMotionName, so both
    // should belong together.
    if (!outStateName)
        EnableWithSetTrigger(animator, "out");
    else if (animator)
        animator->Play(*outStateName);
    co_await DelayCloseAsync(length);
}

}  // namespace Kd521
