#include "engine/ui/BoxCollider.h"

#include "engine/FieldReader.h"
#include "engine/ui/Widget.h"

namespace engine {

REGISTER_COMPONENT(BoxCollider)

Rect BoxCollider::box() const {
    if (center_ && size_) return Rect::Centered(*center_, *size_);
    const auto widget = object().GetComponent<Widget>();
    const Rect whole = widget.wasSet() ? widget->box() : Rect();
    // A size without a centre stands around the object itself.
    return Rect::Centered(center_.value_or(size_ ? Vec2(0) : whole.center()), size_.value_or(whole.size()));
}

}  // namespace engine
