#include "core/CollisionLinker.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(CollisionLinker)

engine::Ref<CollisionLinker> CollisionLinker::Add(const ObjectRef& root, const ObjectRef& target,
                                                  const engine::Ref<engine::BoxCollider>& collider) {
    auto linker = SafeGetComponent<CollisionLinker>(root);
    if (!linker) linker = SafeAddComponent<CollisionLinker>(root);
    if (!linker) return nullptr;
    linker->target = target;
    linker->targetCollider = collider;
    linker->isEnable = true;
    return linker;
}

ObjectRef CollisionLinker::Receiver() const {
    if (!isEnable) return nullptr;
    if (target) return target;
    return targetCollider ? &targetCollider->object() : nullptr;
}

}  // namespace Kd521
