/*
 * Refits a collider to the panel's visible region each frame and links the colliders of the scroll
 * bars to it, where there are any.
 */
#include "ui/widget/lists/UIDragScrollCollider.h"

#include "core/CollisionLinker.h"
#include "engine/FieldReader.h"
#include "ui/widget/lists/UIScrollViewSetting.h"

namespace Kd521 {

REGISTER_COMPONENT(UIDragScrollCollider)
REGISTER_COMPONENT(UIScrollViewSetting)

void UIDragScrollCollider::OnStart() {
    collider_ = object().GetOrAddComponent<BoxCollider>();
    for (const auto& bar : {foreScrollBarCollider_, backScrollBarCollider_}) {
        if (bar) CollisionLinker::Add(&bar->object(), &object(), collider_);
    }
}

void UIDragScrollCollider::FrameUpdate() {
    if (!scrollView_) scrollView_ = object().GetComponentInParent<ScrollView>();
    if (!scrollView_ || !scrollView_->panel()) return;
    const auto& panel = scrollView_->panel();
    // Moves the object against the clip offset: with `offset` 0 and a clip offset of -300 it
    // stands at 300.
    scrollView_->object().SetPosition({offset - panel->clipOffset(), scrollView_->object().position().z});
    collider_->SetCenter(panel->clipRegion().center());
    collider_->SetSize(panel->clipSize());
}

}  // namespace Kd521
