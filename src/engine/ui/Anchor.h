// Keeps its object at a side of the screen, whose width differs from device to device, or part of the way
// there.
#pragma once

#include "engine/ui/Widget.h"

namespace engine {

class Anchor : public Component {
public:
    Pivot side() const { return side_; }
    void SetSide(Pivot side);
    // Counted from the side, y upwards.
    Vec2 offset() const { return offset_; }

    void Reposition();

protected:
    void OnActivate() override { Reposition(); }
    void AfterUpdate() override;

private:
    Pivot side_ = Pivot::Center;
    Vec2 offset_{0, 0};
    float reach_ = 1;    // 0 is the middle, 0.5 half-way to that side
    Vec2 canvas_{0, 0};  // for which the object was placed last

    TEMPLATE_FIELDS(Anchor, side_, offset_, reach_)
};

}  // namespace engine
