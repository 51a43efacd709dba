/*
 * Holds the setters for what decides a drawable's place in the drawing order; they tell the world
 * of the change.
 */
#include "engine/ui/Drawable.h"

#include "engine/FieldReader.h"
#include "engine/World.h"

namespace engine {

REGISTER_COMPONENT(Drawable)

void Drawable::SetSortingLayer(std::string layer) {
    sortingLayer_ = std::move(layer);
    World::current().Touch();
}

void Drawable::SetSortingOrder(std::int32_t order) {
    sortingOrder_ = order;
    World::current().Touch();
}

void Drawable::SetRenderQueue(std::int32_t queue) {
    queue = std::clamp(queue, 0, 5000);
    // Compared after clamping: 6000 on a queue already at 5000 changes nothing.
    if (std::exchange(renderQueue_, queue) != queue) World::current().Touch();
}

void Drawable::OnFieldsWritten() {
    World::current().Touch();
}

}  // namespace engine
