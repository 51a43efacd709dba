/*
 * Opens a message about the outcome of a theft, fills it for success or failure and starts the
 * timer that closes it. Reset collects the widgets by name, and Show then uses whichever of them
 * were found. The caller's callback hangs on either the closing or the destruction of the window,
 * as the caller chooses.
 */
#include "puzzle/UIPuzzleStealMessageWindow.h"

#include "data/MsgManager.h"
#include "engine/FieldReader.h"
#include "ui/dialog/OpenAsync.h"
#include "ui/widget/pictures/UISpriteUtil.h"
#include "ui/window/ButtonCreator.h"

namespace Kd521 {

REGISTER_COMPONENT(UIPuzzleStealMessageWindow)

Task<void> UIPuzzleStealMessageWindow::CreateUI(bool isSuccess, Ref<Sprite> pieceSprite, bool isAutoSelect,
                                                Callback<> callback, EventCallType::ID eventCallType) {
    // Any other call type than ON_DESTROY makes the callback run on close.
    const bool callsLate = eventCallType == EventCallType::ID::ON_DESTROY;
    const auto window = co_await OpenAsync<UIPuzzleStealMessageWindow>(WINDOW_NAME, {.nestingPanelNo = 0});
    if (!window) co_return callback();
    (callsLate ? window->onDestroy : window->onClose).AddOnce(callback);
    window->Show(isSuccess, pieceSprite);
    // An automatic selection waits 3 seconds instead of 10.
    window->DelayCloseAsync((isAutoSelect ? AUTO_CLOSE_FAST : AUTO_CLOSE_DEFAULT) *
                            DELAY_CLOSE_MILLI_SECONDS);
}

void UIPuzzleStealMessageWindow::Reset() {
    UICommonWindow::Reset();
    // The lookup goes by these exact names, so the layout has to keep them as they are spelled.
    viewHandler_ = SafeGetComponentInChildren<UIViewHandler>(&object(), "Charactor");
    successView_ = SafeGetComponentInChildren<UIView>(&object(), "Success");
    failureView_ = SafeGetComponentInChildren<UIView>(&object(), "Failure");
    labelText_ = SafeGetComponentInChildren<Label>(&object(), "text_label");
    pieceSprite_ = SafeGetComponentInChildren<Sprite>(&object(), "PieceSprite");
}

void UIPuzzleStealMessageWindow::Show(bool isSuccess, const Ref<Sprite>& piece) {
    const auto text = [](const char* id) { return MsgManager::GetText(id); };
    if (labelText_)
        labelText_->SetText(text(isSuccess ? "MSG_ID_GAME_EVENT_PUZZLEBATTLE_STEAL_SUCCESS"
                                           : "MSG_ID_GAME_EVENT_PUZZLEBATTLE_STEAL_FAILURE"));
    ButtonCreator::CreateButton(SafeFindChildren(&object(), BUTTON_LOCATOR),
                                text("MSG_ID_GAME_COMMON_BTN_OK"), {this, &UIPuzzleStealMessageWindow::Close},
                                ButtonShapeType::ID::GREEN);
    UIWindow::AddMe(SafeFindChildren(&object(), WINDOW_LOCATOR), WINDOW_WIDTH, WINDOW_HEIGHT);
    if (viewHandler_) viewHandler_->EnableView(isSuccess ? successView_ : failureView_);
    // A failure has no piece to show, and a success without a sprite still gets its text and view.
    if (!isSuccess || !pieceSprite_ || !piece) return;
    // The atlas goes first, because the sprite name below is one of that atlas.
    pieceSprite_->SetAtlas(piece->atlas());
    UISpriteUtil::ChangeSprite(pieceSprite_, piece->sprite(),
                               UISpriteUtil::CHG_ATLAS_SPRITE_MODE::CHG_ORIGINAL_SIZE);
}

}  // namespace Kd521
