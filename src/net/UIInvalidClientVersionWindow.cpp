/*
 * Shows one window that sends the player to the store, with its texts, button and sound set up at
 * creation.
 */
#include "net/UIInvalidClientVersionWindow.h"

#include "core/MsgText.h"
#include "engine/FieldReader.h"
#include "net/GameHooks.h"

namespace Kd521 {

REGISTER_COMPONENT(UIInvalidClientVersionWindow)

Ref<UIInvalidClientVersionWindow> UIInvalidClientVersionWindow::CreateUI() {
    // Returning early keeps a repeated call from adding a second click handler or playing the
    // sound again.
    if (open_) return open_;
    open_ = Create<UIInvalidClientVersionWindow>("Prefab/InvalidClientVersionWindow.prefab");
    if (!open_) return nullptr;
    open_->canvas_.Hide();
    SetText(open_->title_, MsgText::SafeGetText("MSG_ID_GAME_ERROR_NOTICE", ""));
    SetText(open_->message_, MsgText::SafeGetText("MSG_ID_GAME_ERROR_INVAIILD_SP_CLIENT_VERSION", ""));
    SetText(open_->storeButton_->GetComponentInChildren<Label>(), OkText());
    // Stays connected after a click, so a player who comes back can open the store page again.
    open_->storeButton_->onClick().Add([] { gameHooks.openStorePage(); });
    PlayOpeningSound();
    return open_;
}

}  // namespace Kd521
