// Passes on what its object hears of touches, so that a drag that starts on a button scrolls the list behind it:
//
//     CollisionLinker::Add(button, &list->dragScrollView()->object(), list->dragScrollCollider());
#pragma once

#include "core/SceneObjects.h"
#include "core/SceneObjectBase.h"
#include "engine/Fields.h"
#include "engine/ui/BoxCollider.h"
#include "engine/ui/PointerListener.h"

namespace Kd521 {

class CollisionLinker : public PjSystem::SceneObjectBase, public engine::PointerListener {
public:
    // To the target, or without one to the object of the collider. An object has one linker at most.
    static engine::Ref<CollisionLinker> Add(const ObjectRef& root, const ObjectRef& target,
                                            const engine::Ref<engine::BoxCollider>& collider);

    void OnPress(bool pressed) override { engine::Notify(Receiver(), &PointerListener::OnPress, pressed); }
    void OnDrag(engine::Vec2 way) override { engine::Notify(Receiver(), &PointerListener::OnDrag, way); }
    void OnScroll(float steps) override { engine::Notify(Receiver(), &PointerListener::OnScroll, steps); }
    void OnClick() override { engine::Notify(Receiver(), &PointerListener::OnClick); }

    bool isEnable = true;
    engine::Ref<engine::BoxCollider> targetCollider;
    engine::Ref<engine::SceneObject> target;

private:
    ObjectRef Receiver() const;

    TEMPLATE_FIELDS(CollisionLinker, isEnable, targetCollider, target)
};

}  // namespace Kd521
