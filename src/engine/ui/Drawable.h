// Something that draws itself among the widgets, in its own layer and order: particle systems.
#pragma once

#include <string>

#include "engine/Fields.h"

namespace engine {

class Painter;

class Drawable : public Component {
public:
    Drawable();

    const std::string& sortingLayer() const { return sortingLayer_; }
    void SetSortingLayer(std::string layer);
    std::int32_t sortingOrder() const { return sortingOrder_; }
    void SetSortingOrder(std::int32_t order);

    // Called at each drawing while it is active. Panels above it clip and fade it like any widget.
    virtual void Draw(Painter& painter) = 0;

private:
    std::string sortingLayer_;
    std::int32_t sortingOrder_ = 0;

    TEMPLATE_FIELDS(Drawable, sortingLayer_, sortingOrder_)
};

}  // namespace engine
