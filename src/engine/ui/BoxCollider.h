// The area in which an object can be touched.
#pragma once

#include <optional>

#include "engine/Fields.h"
#include "engine/Geometry.h"

namespace engine {

class BoxCollider : public Component {
public:
    BoxCollider() : Component(Role::Collider) {}

    // Until one of them is set, centre and size are those of the widget on the object.
    Vec2 center() const { return box().center(); }
    Vec2 size() const { return box().size(); }
    void SetCenter(Vec2 center) { center_ = center; }
    void SetSize(Vec2 size) { size_ = size; }

    // In the coordinates of its object, y upwards.
    Rect box() const;

private:
    std::optional<Vec2> center_;
    std::optional<Vec2> size_;

    TEMPLATE_FIELDS(BoxCollider, center_, size_)
};

}  // namespace engine
