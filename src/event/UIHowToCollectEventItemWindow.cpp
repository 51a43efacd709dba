#include "event/UIHowToCollectEventItemWindow.h"

#include "data/Work.h"
#include "data/lobby/WorkSceneLobby.h"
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
    if (!changeMapButton_) return;
    if (Work::lobby()->isEventMap()) {  // the player is there already
        changeMapButton_->object().SetActive(false);
        if (const ObjectRef ok = SafeFindChildren(&object(), "ok")) ok->SetPosition({0, ok->position().y, 0});
    }
    changeMapButton_->AddDeleTriggerEvent({this, &UIEventMissionInfoWindow::OnClickChangeMap});
}

// The button changes the map by itself. An announcement ends with the map and only has to be marked as read.
void UIEventMissionInfoWindow::OnClickChangeMap() {
    if (isUpdateInfo())
        SendOpenedUpdateInfoID();
    else
        Close();
}

}  // namespace Kd521
