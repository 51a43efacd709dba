// Lets the widgets of its tree be touched. Switched off it stops the events of the tree, not its picture.
#pragma once

#include "engine/ui/Camera.h"

namespace engine {

class UICamera : public Camera {
public:
    // Only objects on these layers get events: bit n stands for layer n.
    std::uint32_t eventLayers() const { return eventLayers_; }
    void SetEventLayers(std::uint32_t layers) { eventLayers_ = layers; }

    // The first one that is active in any scene, or none.
    static Ref<UICamera> Main();

private:
    std::uint32_t eventLayers_ = 0xFFFFFFFF;

    TEMPLATE_FIELDS(UICamera, eventLayers_)
};

// Makes a unit below its object one of the canvas, which is 960 of them or 2 units of the world high.
class UIRoot : public Component {
public:
    static constexpr float SCALE = 1.F / 480;

protected:
    void OnCreate() override;

    TEMPLATE_FIELDS(UIRoot)
};

}  // namespace engine
