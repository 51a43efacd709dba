// Looks at a part of the scene: from points of the world to points of the screen and back.
#pragma once

#include "engine/Fields.h"
#include "engine/SceneObject.h"
#include "engine/ui/Painter.h"

namespace engine {

class Camera : public Component {
public:
    Camera();

    // Half the height of what it sees, in the units of the world.
    float halfHeight() const { return halfHeight_; }
    void SetHalfHeight(float height);

    // Points of the screen are canvas units from the top left corner, y downwards, as the display tells them.
    Vec2 WorldToScreen(Vec3 world) const;
    Vec3 ScreenToWorld(Vec2 screen) const;
    Placement view() const;

    // The first one that is active below an object, or none.
    static Ref<Camera> Below(const SceneObject& object);

private:
    float halfHeight_ = 1;

    TEMPLATE_FIELDS(Camera, halfHeight_)
};

// A point of one camera's world as a point below an object that another camera shows, at depth 0.
Vec3 TransferPoint(Vec3 world, const Camera& from, const Camera& to, const SceneObject& parent);

}  // namespace engine
