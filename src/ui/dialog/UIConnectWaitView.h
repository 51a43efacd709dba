// Shows in a window that one of some calls to the server is under way.
#pragma once

#include "core/SceneObjects.h"
#include "net/GameRequestCode.h"
#include "ui/widget/lists/UIView.h"

namespace Kd521 {

class UIConnectWaitView : public UIView {
protected:
    void OnStart() override;
    void FrameUpdate() override;

private:
    std::vector<GameRequestCode::ID> requestList_;
    ObjectRef waitingObject_;

    TEMPLATE_FIELDS(UIConnectWaitView, requestList_, waitingObject_)
};

}  // namespace Kd521
