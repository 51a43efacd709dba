/*
 * Fills a window with the server's notice, and shows its button only while that notice is valid.
 */
#include "ui/dialog/UINoticeWindow.h"

#include "data/Work.h"
#include "engine/FieldReader.h"
#include "net/WorkNoticeInfo.h"

namespace Kd521 {

REGISTER_COMPONENT(UINoticeWindow)
REGISTER_COMPONENT(UINoticeWindowButton)

void UINoticeWindow::Reset() {
    UICommonWindow::Reset();
    // Looked up by name, so that another label in the template is not taken for the message.
    messageLabel = SafeGetComponentInChildren<Label>(&object(), "MessageLabel");
    scrollBar = GetComponentInChildren<ScrollBar>(true);
}

void UINoticeWindow::UpdateInit() {
    UICommonWindow::UpdateInit();
    // Without notice data the label keeps the template's text.
    if (!Work::notice()) return;
    if (const auto notice = Work::notice()->serverNotice()) messageLabel->SetText(notice.message());
    scrollBar->SetValue(0);
}

void UINoticeWindowButton::FrameUpdate() {
    button()->object().SetActive(Work::notice() && Work::notice()->serverNotice().IsValid());
}

}  // namespace Kd521
