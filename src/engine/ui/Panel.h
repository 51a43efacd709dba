// Gathers the widgets below it, up to the next panel, and gives them their place among everything that is drawn.
#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/ui/Widget.h"

namespace engine {

// The layers in which panels and particles are drawn, the first at the back. A name that is not among them stands in
// the first one.
namespace sorting {
void DeclareLayers(std::vector<std::string> names);
std::int32_t PlaceOf(std::string_view layer);
}  // namespace sorting

// What counts first, then second, then third for the place in the one order of drawing and hits. Widgets of panels that
// are equal in all three go by their own depths.
class Panel : public Visual {
public:
    Panel();

    const std::string& sortingLayer() const { return sortingLayer_; }
    void SetSortingLayer(std::string layer);
    std::int32_t sortingOrder() const { return sortingOrder_; }
    void SetSortingOrder(std::int32_t order);
    std::int32_t depth() const { return depth_; }
    void SetDepth(std::int32_t depth);

    float alpha() const override { return alpha_; }
    void SetAlpha(float alpha) override;

    // A clipping panel cuts everything below it, for drawing and for hits. Its region is a centre and a size in the
    // panel's own units; the offset moves the region and nothing else.
    bool clips() const { return clips_; }
    void SetClips(bool clips);
    Vec2 clipCenter() const { return clipCenter_; }
    Vec2 clipSize() const { return clipSize_; }
    void SetClipRegion(Vec2 center, Vec2 size);
    Vec2 clipOffset() const { return clipOffset_; }
    void SetClipOffset(Vec2 offset);

    // The region with its offset, as the panel's object sees it: the canvas when it does not clip.
    Rect finalClipRegion() const;

    // Whether any part of the widget lies in the clip region.
    bool Shows(const Widget& widget) const;

protected:
    void OnFieldsWritten() override;

private:
    std::string sortingLayer_;
    std::int32_t sortingOrder_ = 0;
    std::int32_t depth_ = 0;
    float alpha_ = 1;
    bool clips_ = false;
    Vec2 clipCenter_{0, 0};
    Vec2 clipSize_{0, 0};
    Vec2 clipOffset_{0, 0};

    TEMPLATE_FIELDS(Panel, sortingLayer_, sortingOrder_, depth_, alpha_, clips_, clipCenter_, clipSize_, clipOffset_)
};

}  // namespace engine
