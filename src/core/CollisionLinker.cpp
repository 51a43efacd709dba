/*
 * Sets up the linker of an object and picks the receiver anew for each touch, so that changed
 * fields count from the next touch on.
 */
#include "core/CollisionLinker.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(CollisionLinker)

Ref<CollisionLinker> CollisionLinker::Add(const ObjectRef& root, const ObjectRef& target,
                                          const Ref<BoxCollider>& targetCollider) {
    auto linker = SafeGetComponent<CollisionLinker>(root);
    if (!linker) linker = SafeAddComponent<CollisionLinker>(root);
    if (!linker) return linker;
    linker->target = target;
    linker->targetCollider = targetCollider;
    // A linker that is used again may have been switched off.
    linker->isEnable = true;
    return linker;
}

ObjectRef CollisionLinker::receiver() const {
    if (!isEnable) return nullptr;
    return !target && targetCollider ? ObjectRef(&targetCollider->object()) : target;
}

}  // namespace Kd521
