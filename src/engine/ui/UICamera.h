// Lets the widgets of its tree, down from the topmost object above it, be touched. Switched off it stops the
// events of the tree, not its picture.
#pragma once

#include <vector>

#include "engine/ui/Camera.h"

namespace engine {

class UICamera : public Camera {
public:
    UICamera() : Camera(Role::Camera) {}

    // Only objects of these layers get events: bit n stands for layer n.
    std::uint32_t eventLayers() const { return eventLayers_; }
    void SetEventLayers(std::uint32_t layers) { eventLayers_ = layers; }

    // The first one that is active, or none.
    static Ref<UICamera> Main();
    // Active or not, in the order in which they came.
    static const std::vector<UICamera*>& All();

protected:
    void OnCreate() override;
    void OnRemove() override;

private:
    std::uint32_t eventLayers_ = 0xFFFFFFFF;

    TEMPLATE_FIELDS(UICamera, eventLayers_)
};

// Makes the canvas 960 units high for everything below its object.
class UIRoot : public Component {
public:
    static constexpr float SCALE = 1.F / 480;

protected:
    void OnCreate() override { object().SetScale(Vec3(SCALE)); }
};

}  // namespace engine
