/*
 * Stores a panel's settings and touches the world when one of them changes, as they decide the
 * order, fading and clipping of what is drawn.
 */
#include "engine/ui/Panel.h"

#include "engine/FieldReader.h"
#include "engine/World.h"

namespace engine {

REGISTER_COMPONENT(Panel)

namespace {

template <class T>
void Set(T& field, T value) {
    if (field == value) return;
    field = std::move(value);
    World::current().Touch();
}

}  // namespace

void Panel::SetSortingLayer(std::string layer) {
    Set(sortingLayer_, std::move(layer));
}
void Panel::SetSortingOrder(std::int32_t order) {
    Set(sortingOrder_, order);
}
void Panel::SetDepth(std::int32_t depth) {
    Set(depth_, depth);
}
void Panel::SetAlpha(float alpha) {
    Set(alpha_, alpha);
}
void Panel::SetClips(bool clips) {
    Set(clips_, clips);
}
void Panel::SetClipOffset(Vec2 offset) {
    Set(clipOffset_, offset);
}

// Centre and size are compared separately, so the world is touched once for each that differs.
void Panel::SetClipRegion(Vec2 center, Vec2 size) {
    Set(clipCenter_, center);
    Set(clipSize_, size);
}

// Written fields bypass the setters, so there is no old value to compare and the world is touched
// regardless.
void Panel::OnFieldsWritten() {
    World::current().Touch();
}

}  // namespace engine
