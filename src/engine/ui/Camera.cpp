/*
 * Maps world points to the canvas and back through a Placement built from the camera's world
 * matrix and half height. The view is worked out anew at each call, and the way back uses its
 * inverse with z set to 0.
 */
#include "engine/ui/Camera.h"

#include "engine/FieldReader.h"
#include "engine/World.h"
#include "engine/art/Display.h"
#include "engine/ui/Screen.h"

namespace engine {

REGISTER_COMPONENT(Camera)

namespace {

Vec2 CanvasSize() {
    return Screen::exists() ? Screen::current().canvas() : Vec2(Display::MIN_WIDTH, Display::HEIGHT);
}

}  // namespace

void Camera::SetHalfHeight(float height) {
    halfHeight_ = height;
    World::current().Touch();
}

Placement Camera::PlainView() {
    return {{Display::HEIGHT / 2, 0}, {0, -Display::HEIGHT / 2}, CanvasSize() / 2.F};
}

Placement Camera::view() const {
    const Placement plain = PlainView();
    const Mat4& place = object().worldMatrix();
    // What a camera shows does not depend on its scale, which comes from the tree that it stands in.
    const Vec2 right = Vec2(place[0]) / glm::length(Vec2(place[0]));
    const Vec2 up = Vec2(place[1]) / glm::length(Vec2(place[1]));
    // The transposed rotation is the inverse one: the world turns against the camera.
    const Vec2 x{right.x * plain.x.x, up.x * plain.y.y}, y{right.y * plain.x.x, up.y * plain.y.y};
    const Placement turned{x / halfHeight_, y / halfHeight_, {0, 0}};
    // Puts the camera's own position at the middle of the canvas.
    return {turned.x, turned.y, plain.origin - turned(Vec2(place[3]))};
}

Vec3 Camera::ScreenToWorld(Vec2 screen) const {
    // A view that cannot be inverted gives the world's origin.
    return Vec3(view().Back(screen).value_or(Vec2(0)), 0);
}

Vec3 TransferPoint(Vec3 world, const Camera& from, const Camera& to, const SceneObject& parent) {
    const Vec3 local = parent.ToLocal(to.ScreenToWorld(from.WorldToScreen(world)));
    return {local.x, local.y, 0};
}

}  // namespace engine
