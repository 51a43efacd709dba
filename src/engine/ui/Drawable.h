// Something that draws itself among the widgets, in a layer and order of its own: particle systems.
#pragma once

#include <string>

#include "engine/Fields.h"

namespace engine {

class Painter;

class Drawable : public Component {
public:
    Drawable() : Component(Role::Drawable) {}

    // Layer and order are compared with those of panels. Among equals, anything in a panel of a depth above 0
    // is in front.
    const std::string& sortingLayer() const { return sortingLayer_; }
    void SetSortingLayer(std::string layer);
    std::int32_t sortingOrder() const { return sortingOrder_; }
    void SetSortingOrder(std::int32_t order);

    // From 0 to 5000. Above the usual 3000 it is drawn in front of all panels of its layer and order, below
    // 3000 behind them.
    static constexpr std::int32_t USUAL_QUEUE = 3000;
    std::int32_t renderQueue() const { return renderQueue_; }
    void SetRenderQueue(std::int32_t queue);

    // Called at each drawing while it is active. Panels and widgets above it clip and fade it.
    virtual void Draw(Painter& painter) = 0;

protected:
    void OnFieldsWritten() override;

private:
    std::string sortingLayer_;
    std::int32_t sortingOrder_ = 0;
    std::int32_t renderQueue_ = USUAL_QUEUE;

    TEMPLATE_FIELDS(Drawable, sortingLayer_, sortingOrder_)
};

}  // namespace engine
