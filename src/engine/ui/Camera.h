// Looks at a part of the scene: from points of the world to points of the screen and back.
#pragma once

#include "engine/Fields.h"
#include "engine/ui/Painter.h"

namespace engine {

class Camera : public Component {
public:
    // Half the height of what it sees, in units of the world.
    float halfHeight() const { return halfHeight_; }
    void SetHalfHeight(float height);

    // Points of the screen are canvas units from its top left corner, y downwards, as the display tells them.
    Vec2 WorldToScreen(Vec3 world) const { return view()(Vec2(world)); }
    Vec3 ScreenToWorld(Vec2 screen) const;

    // From the plane of the world to the canvas.
    Placement view() const;
    // The view of a camera that stands at the origin and was never changed.
    static Placement PlainView();

protected:
    using Component::Component;

private:
    float halfHeight_ = 1;

    TEMPLATE_FIELDS(Camera, halfHeight_)
};

// The place below `parent` that camera `to` shows where camera `from` shows the point `world`.
Vec3 TransferPoint(Vec3 world, const Camera& from, const Camera& to, const SceneObject& parent);

}  // namespace engine
