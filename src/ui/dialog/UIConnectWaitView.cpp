/*
 * Shows its waiting object while one of the listed requests is under way, checked anew each frame.
 */
#include "ui/dialog/UIConnectWaitView.h"

#include "engine/FieldReader.h"
#include "net/GameConnectionManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UIConnectWaitView)

void UIConnectWaitView::OnStart() {
    InitView();
    // Sets the object's state right at the start.
    FrameUpdate();
}

void UIConnectWaitView::FrameUpdate() {
    waitingObject_->SetActive(std::ranges::any_of(requestList_, &GameConnectionManager::HasRequest));
}

}  // namespace Kd521
