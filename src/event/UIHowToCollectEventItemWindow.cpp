#include "event/UIHowToCollectEventItemWindow.h"

#include "engine/FieldReader.h"
#include "ui/dialog/OpenAsync.h"

namespace Kd521 {

REGISTER_COMPONENT(UIHowToCollectEventItemWindow)
REGISTER_COMPONENT(UIHowToCollectEventItemButton)
REGISTER_COMPONENT(UIEventMissionInfoWindow)

Task<void> UIHowToCollectEventItemWindow::CreateUI(Callback<> onClose) {
    co_await OpenAsync<UIHowToCollectEventItemWindow>(WINDOW_NAME, {.nestingPanelNo = 0}, onClose);
}

void UIHowToCollectEventItemWindow::Reset() {
    closeButton_ = SafeGetComponent<Button>(SafeFindChildren(&object(), "Button"));
    UICommonWindow::Reset();
}

void UIEventMissionInfoWindow::UpdateInit() {
    UIUpdateInfoWindow::UpdateInit();
    if (!isUpdateInfo() && changeMapButton_)
        changeMapButton_->AddDeleTriggerEvent({this, &UIEventMissionInfoWindow::Close});
}

}  // namespace Kd521
