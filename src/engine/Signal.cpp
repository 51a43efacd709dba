/*
 * Ties a listener to an object's life: the slot remembers the object, and the object's ties hold
 * the slot.
 */
#include "engine/Signal.h"

namespace engine {

void Slot::EndWith(Object& object) {
    if (!object.alive()) {
        End();
        return;
    }
    if (!object.ties_) object.ties_ = std::make_unique<Ties>();
    life = &object;
}

Subscription& Subscription::EndWith(Object& object) {
    if (!slot_) return *this;
    slot_->EndWith(object);
    if (!slot_->listens) return *this;
    auto& subscriptions = MemoryAccess::TiesOf(object)->subscriptions;
    // Ended slots are swept out just when the vector is full, before it would grow.
    if (subscriptions.size() == subscriptions.capacity()) {
        std::erase_if(subscriptions, [](const auto& slot) { return !slot->listens; });
    }
    subscriptions.push_back(slot_);
    return *this;
}

}  // namespace engine
