// A button that stands on a stage of a map.
#pragma once

#include "core/SceneObjects.h"
#include "engine/ui/BoxCollider.h"
#include "ui/window/Button.h"

namespace Kd521 {

class UILobbyMapButtonBase : public PjSystem::SceneObjectBase {
public:
    const engine::Ref<Kd384varn::Button>& uiButton();
    const engine::Ref<engine::BoxCollider>& boxCollider();
    void SetStage(const ObjectRef& stage) { stage_ = stage; }

protected:
    void OnStart() override;
    void OnRemove() override;

    ObjectRef stage_;

private:
    engine::Ref<Kd384varn::Button> uiButton_;
    engine::Ref<engine::BoxCollider> boxCollider_;

    TEMPLATE_FIELDS(UILobbyMapButtonBase)
};

}  // namespace Kd521
