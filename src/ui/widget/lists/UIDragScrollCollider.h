// Keeps the area in which a list can be dragged over the part of it that is seen. It stands below the scroll
// view, beside a `DragScroll`.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"
#include "engine/ui/BoxCollider.h"
#include "engine/ui/ScrollView.h"

namespace Kd521 {

class UIDragScrollCollider : public SceneObjectBase {
protected:
    void OnStart() override;
    void FrameUpdate() override;

private:
    Ref<BoxCollider> collider_;
    Vec2 offset{0, 0};                        // where the scroll view's object stands at rest
    Ref<BoxCollider> foreScrollBarCollider_;  // drags on these bars move the list, too
    Ref<BoxCollider> backScrollBarCollider_;
    Ref<ScrollView> scrollView_;

    TEMPLATE_FIELDS(UIDragScrollCollider, offset, foreScrollBarCollider_, backScrollBarCollider_)
};

}  // namespace Kd521
