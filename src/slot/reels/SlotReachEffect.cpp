/*
 * Keeps at most one copy of a template under the locator: creating removes the previous copy
 * first, even when there is no template to copy.
 */
#include "slot/reels/SlotReachEffect.h"

#include "engine/FieldReader.h"

namespace Kd521 {

REGISTER_COMPONENT(SlotReachEffect)

void SlotReachEffect::CreateReachEffect() {
    RemoveReachEffect();
    if (!reachForm) return;
    currentReachObject = World::current().Copy(*reachForm, locator.get());
    currentReachObject->SetName("Reach");
    currentReachObject->SetActive(true);
}

void SlotReachEffect::RemoveReachEffect() {
    SafeDestroy(currentReachObject);
    currentReachObject = nullptr;
}

}  // namespace Kd521
