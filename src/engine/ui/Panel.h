// Gathers the widgets on and below its object, up to the next panel, and gives them their place among
// everything that is drawn: sorting layer first, then sorting order, then depth. The widgets of panels that
// are equal in all three go by their own depths.
#pragma once

#include <string>

#include "engine/ui/Widget.h"

namespace engine {

class Panel : public Visual {
public:
    Panel() : Visual(Role::Panel) {}

    const std::string& sortingLayer() const { return sortingLayer_; }
    void SetSortingLayer(std::string layer);
    std::int32_t sortingOrder() const { return sortingOrder_; }
    void SetSortingOrder(std::int32_t order);
    std::int32_t depth() const { return depth_; }
    void SetDepth(std::int32_t depth);

    float alpha() const final { return alpha_; }
    void SetAlpha(float alpha) final;

    // A clipping panel cuts everything below it, for drawing and for hits. Its region is a centre and a size
    // in the panel's own units. The offset moves the region and nothing else.
    bool clips() const { return clips_; }
    void SetClips(bool clips);
    Vec2 clipCenter() const { return clipCenter_; }
    Vec2 clipSize() const { return clipSize_; }
    void SetClipRegion(Vec2 center, Vec2 size);
    Vec2 clipOffset() const { return clipOffset_; }
    void SetClipOffset(Vec2 offset);

    // The region where the offset has moved it to, in the coordinates of the panel's object.
    Rect clipRegion() const { return Rect::Centered(clipCenter_ + clipOffset_, clipSize_); }

    // Whether what is in it can only be touched through a UI camera.
    bool needsCamera() const { return needsCamera_; }

protected:
    void OnFieldsWritten() override;

    bool needsCamera_ = true;

private:
    std::string sortingLayer_;
    std::int32_t sortingOrder_ = 0;
    std::int32_t depth_ = 0;
    float alpha_ = 1;
    bool clips_ = false;
    Vec2 clipCenter_{0, 0};
    Vec2 clipSize_{0, 0};
    Vec2 clipOffset_{0, 0};

    TEMPLATE_FIELDS(Panel, sortingLayer_, sortingOrder_, depth_, alpha_, clips_, clipCenter_, clipSize_,
                    clipOffset_)
};

}  // namespace engine
