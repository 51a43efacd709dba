/*
 * Shows a window that leads to the fan page, and lets the lobby's queue offer it while a player
 * flag is unset. The queue entry opens the window in its UpdateInit. The OK button sets the flag,
 * opens the page and closes the window; the close button leaves the flag as it is, so the entry
 * stays valid for another time.
 */
#include "social/InfoWindow_LikeFanPage.h"

#include "app/link/ExternalLink.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/player/WorkFlag.h"
#include "engine/FieldReader.h"
#include "ui/dialog/OpenAsync.h"

namespace Kd521 {

REGISTER_COMPONENT(UILikeFanPageWindow)

// ---- The window

Task<void> UILikeFanPageWindow::CreateUI(std::string, std::string) {
    co_await OpenAsync<UILikeFanPageWindow>(WINDOW_NAME, {.foregroundParticle = true});
}

void UILikeFanPageWindow::UpdateInit() {
    if (const auto close = SafeGetComponentInChildren<Button>(&object(), BTN_CLOSE)) {
        close->AddDeleTriggerEvent({this, &UILikeFanPageWindow::Close});
    }
    if (const auto ok = SafeGetComponentInChildren<Button>(&object(), BTN_OK)) {
        ok->Text(MsgManager::GetText("MSG_ID_GAME_BTN_FANPAGE_LIKE"));
        ok->AddDeleTriggerEvent({this, &UILikeFanPageWindow::OnClickOK});
    }
    UIBoardBase::UpdateInit();
}

void UILikeFanPageWindow::OnClickOK() {
    // The exchange returns the old value, so the first click passes and later ones stop here. A
    // click before STAY ends at the left operand and does not use up that one chance.
    if (!step_.IsStep(STEP::STAY) || std::exchange(isClicked_, true)) return;
    Work::flag()->SetFlag(UserFlagID::ID::USER_FLAG_LIKE_FAN_PAGE, true);
    AppLink::OpenFanPage();
    Close();
}

// ---- In the lobby's queue

bool InfoWindow_LikeFanPage::IsValid(const InfoParamData&) {
    return !Work::flag()->GetFlag(UserFlagID::ID::USER_FLAG_LIKE_FAN_PAGE);
}

void InfoWindow_LikeFanPage::UpdateInit() {
    InfoWindowBase::UpdateInit();
    UILikeFanPageWindow::CreateUI(infoData().title(), infoData().btnText00());
}

}  // namespace Kd521
