// Hands the touches of its object on to another one: a drag that begins on a button scrolls the list behind
// it.
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "engine/Fields.h"
#include "engine/ui/BoxCollider.h"
#include "engine/ui/PointerListener.h"

namespace Kd521 {

class CollisionLinker : public SceneObjectBase, public PointerListener {
public:
    // Touches of `root` go to `target`, or without one to the collider's object. A linker that `root` has
    // already is used again.
    static Ref<CollisionLinker> Add(const ObjectRef& root, const ObjectRef& target,
                                    const Ref<BoxCollider>& targetCollider);

    bool isEnable = true;
    Ref<BoxCollider> targetCollider;
    ObjectRef target;

    void OnPress(bool pressed) override { Notify(receiver(), &PointerListener::OnPress, pressed); }
    void OnDrag(Vec2 way) override { Notify(receiver(), &PointerListener::OnDrag, way); }
    void OnScroll(float steps) override { Notify(receiver(), &PointerListener::OnScroll, steps); }
    void OnClick() override { Notify(receiver(), &PointerListener::OnClick); }

private:
    ObjectRef receiver() const;

    TEMPLATE_FIELDS(CollisionLinker, isEnable, targetCollider, target)
};

}  // namespace Kd521
