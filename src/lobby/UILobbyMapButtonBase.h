// A button that stands on a stage of a map.
#pragma once

#include "core/SceneObjects.h"
#include "engine/ui/BoxCollider.h"
#include "ui/window/Button.h"

namespace Kd521 {

class UILobbyMapButtonBase : public SceneObjectBase {
public:
    const Ref<Button>& uiButton();
    const Ref<BoxCollider>& boxCollider();
    void SetStage(const ObjectRef& stage) { stage_ = stage; }

protected:
    void OnStart() override;
    void OnRemove() override;

    ObjectRef stage_;

private:
    Ref<Button> uiButton_;
    Ref<BoxCollider> boxCollider_;
};

}  // namespace Kd521
