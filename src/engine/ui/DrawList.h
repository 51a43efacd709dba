// Everything that can be seen and touched, in the one order of drawing and hits. It is kept until the tree changes.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/Geometry.h"
#include "engine/SceneObject.h"
#include "engine/ui/Painter.h"

namespace engine {

class BoxCollider;
class Drawable;
class Panel;
class UICamera;
class Widget;

class DrawList {
public:
    struct Item {
        Widget* widget = nullptr;  // or
        Drawable* drawable = nullptr;
        Placement placement;
        float alpha = 1;
        std::int32_t clip = -1;  // index into clips(); -1: not clipped
    };

    // From the rearmost to the front-most.
    std::span<const Item> items();
    // Areas of the canvas.
    std::span<const Rect> clips();

    // The front-most enabled collider at a point of the canvas.
    Ref<BoxCollider> ColliderAt(Vec2 point);

    void SetCanvas(Vec2 canvas);
};

}  // namespace engine
