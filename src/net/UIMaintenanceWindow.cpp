/*
 * Shows one maintenance window whose button quits the game. CreateUI creates and fills it the
 * first time and hands out the same window while that exists, so the error of a later call is not
 * read.
 */
#include "net/UIMaintenanceWindow.h"

#include "core/MsgText.h"
#include "engine/FieldReader.h"
#include "engine/Game.h"
#include "net/GameHooks.h"
#include "net/GameResponseParam.h"

namespace Kd521 {

REGISTER_COMPONENT(UIMaintenanceWindow)

Ref<UIMaintenanceWindow> UIMaintenanceWindow::CreateUI(const ErrorParam& error, bool isDebug) {
    if (open_) return open_;
    open_ = Create<UIMaintenanceWindow>("Prefab/MaintenanceWindow.prefab");
    if (!open_) return nullptr;
    gameHooks.hideTransitionFade();
    open_->Fill(error, isDebug);
    PlayOpeningSound();
    return open_;
}

void UIMaintenanceWindow::Fill(const ErrorParam& error, bool isDebug) {
    SetText(message_, MsgText::GetText("MSG_ID_TUTO_MAINTENANCE", MsgType::ID::MSG_TYPE_TUTO));
    // Without an error the term is null, and the label keeps the template's own text, as it does
    // for an empty term.
    const MiliTermParam term = error ? error.maintenance() : nullptr;
    if (isDebug) {
        SetText(term_, "[DEBUG] Jan. 1, 04:00 AM - 09:00AM (UTC)");
    } else if (term && !term.isEmpty()) {
        // The term is in Unix milliseconds, while DateTime takes ticks of 100 nanoseconds.
        const DateTime start(term.start100Nano()), end(term.end100Nano());
        SetText(term_, fmt::format("{},  {} ~ {} (UTC)", MsgText::DayText(start), MsgText::TimeText(start),
                                   MsgText::TimeText(end)));
    }
    SetText(quitButton_->GetComponentInChildren<Label>(), OkText());
    quitButton_->onClick().AddOnce([] { Game::current().Quit(); });
}

}  // namespace Kd521
