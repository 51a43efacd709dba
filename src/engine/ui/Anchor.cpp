/*
 * Places an object on the line from the canvas middle to a side, and again whenever the canvas
 * size changes.
 */
#include "engine/ui/Anchor.h"

#include "engine/FieldReader.h"
#include "engine/ui/Screen.h"

namespace engine {

REGISTER_COMPONENT(Anchor)

void Anchor::SetSide(Pivot side) {
    side_ = side;
    Reposition();
}

void Anchor::Reposition() {
    if (!Screen::exists() || !object().parent()) return;
    canvas_ = Screen::current().canvas();
    const Vec2 share = ShareOf(side_);
    // Canvas points count downwards, so y is flipped.
    const Vec2 side = Vec2(share.x, 1 - share.y) * canvas_;
    const auto place = PlacementOf(*object().parent()).Back(glm::mix(canvas_ / 2.0f, side, reach_));
    // Without a point from Back the object stays put.
    if (place) object().SetPosition({*place + offset_, object().position().z});
}

void Anchor::AfterUpdate() {
    if (Screen::exists() && Screen::current().canvas() != canvas_) Reposition();
}

}  // namespace engine
