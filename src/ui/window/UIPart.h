// Something on a screen that its owner can find again by a number. Buttons are the most common ones.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"
#include "engine/motion/Animator.h"

namespace Kd384varn {

class ControlManager;

class UIPart : public SceneObjectBase {
public:
    std::int32_t partID() const { return id_; }
    void set_partID(std::int32_t id) { id_ = id; }

    const Ref<Animator>& animator();  // on its own object; none when there is none
    const Ref<ControlManager>& control();
    // The part's place as the tree of "UI Root" sees it, worked out once.
    Vec3 Get2DToWidgetPos();

    void SetDepth(std::int32_t depth);  // of the widget on its object
    // Bring the part in front of everything but errors, with a panel of its own, and back into its place.
    void SetDepthToFront();
    void SetDepthToDefault();

private:
    std::int32_t id_ = 0;
    Ref<Animator> animator_;
    Ref<ControlManager> control_;
    std::optional<Vec3> widgetPos_;

    TEMPLATE_FIELDS(UIPart, id_)
};

}  // namespace Kd384varn
