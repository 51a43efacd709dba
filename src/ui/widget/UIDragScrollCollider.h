// Keeps the area in which a list can be dragged over the part of it that is seen. It stands below the scroll
// view, beside a `DragScroll`.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"
#include "engine/ui/BoxCollider.h"
#include "engine/ui/ScrollView.h"

namespace Kd521 {

class UIDragScrollCollider : public PjSystem::SceneObjectBase {
protected:
    void OnStart() override;
    void FrameUpdate() override;

private:
    engine::Ref<engine::BoxCollider> collider_;
    engine::Vec2 offset{0, 0};                                // where the scroll view's object stands at rest
    engine::Ref<engine::BoxCollider> foreScrollBarCollider_;  // drags on these scroll too, if they are set
    engine::Ref<engine::BoxCollider> backScrollBarCollider_;
    engine::Ref<engine::ScrollView> scrollView_;

    TEMPLATE_FIELDS(UIDragScrollCollider, offset, foreScrollBarCollider_, backScrollBarCollider_)
};

}  // namespace Kd521
