/*
 * Shows a row's title, text and button label in a message window and finishes once that window has
 * closed. Derived classes change only when a message is valid and what its button does.
 */
#include "ui/dialog/info/InfoWindowMessages.h"

#include "app/link/ExternalLink.h"
#include "data/Work.h"
#include "data/event/EventScheduleManager.h"
#include "data/player/WorkFlag.h"
#include "ui/dialog/UIMessageWindow.h"

namespace Kd521 {

void InfoWindow_StandardMessage::UpdateInit() {
    // The base call has to stay: it moves the step on to RUN. Without it the message would be
    // created again each frame.
    InfoWindowBase::UpdateInit();
    UIMessageWindow::CreateUI({.btnType = UIMessageWindow::BTN_MODE::ONE,
                               .title = infoData().title(),
                               .text = infoData().text(),
                               .btn00Text = infoData().btnText00(),
                               .callback00 = {this, &InfoWindow_StandardMessage::OnPushButton}});
}

void InfoWindow_StandardMessage::UpdateRun() {
    FinishAfter(UIMessageWindow::WINDOW_NAME);
}

bool InfoWindow_ExternalLinkMessage::IsValid(const InfoParamData& row) {
    return EventScheduleManager::IsValid(row.term());
}

void InfoWindow_ExternalLinkMessage::OnPushButton() {
    ExternalLink::OpenURL(infoData().paramList()[0]);
}

bool InfoWindow_EndSupport::IsValid(const InfoParamData&) {
    return !Work::flag()->GetFlag(UserFlagID::ID::USER_FLAG_END_SUPPORT_NOTICE);
}

void InfoWindow_EndSupport::OnPushButton() {
    // Set on the press, not on showing, and IsValid above reads it.
    Work::flag()->SetFlag(UserFlagID::ID::USER_FLAG_END_SUPPORT_NOTICE, true);
}

}  // namespace Kd521
