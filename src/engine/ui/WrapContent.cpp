/*
 * Gives each child a place number and position, then moves children by whole rounds as the view
 * scrolls, so that they stay near its middle. OnStart lines them up; AfterUpdate calls Wrap only
 * when the clip offset has changed.
 */
#include "engine/ui/WrapContent.h"

#include "engine/FieldReader.h"

namespace engine {

REGISTER_COMPONENT(WrapContent)

void WrapContent::OnStart() {
    // Must come first, as horizontal() asks the view for the direction; without one the row is
    // horizontal and never wraps.
    view_ = object().GetComponentInParent<ScrollView>();
    Reposition();
    Wrap();
}

void WrapContent::AfterUpdate() {
    if (!view_ || !view_->panel() || view_->panel()->clipOffset() == seen_) return;
    Wrap();
}

void WrapContent::Put(SceneObject& child, std::int32_t index) {
    const float place = static_cast<float>(index) * itemSize_;
    const Vec3 position = child.position();
    child.SetPosition(horizontal() ? Vec3(place, position.y, position.z)
                                   : Vec3(position.x, -place, position.z));
    if (onItem_) onItem_(child, index);
}

void WrapContent::Reposition() {
    std::int32_t index = 0;
    for (const auto& child : object().children()) Put(*child, index++);
}

void WrapContent::Wrap() {
    if (!view_ || !view_->panel() || itemSize_ <= 0) return;
    seen_ = view_->panel()->clipOffset();
    const Vec3 middle = object().ToLocal(view_->object().ToWorld({view_->panel()->clipRegion().center(), 0}));
    // Vertical places grow downwards while y grows upwards, hence the minus.
    const float seen = horizontal() ? middle.x : -middle.y;
    const auto children = object().children();
    const auto count = static_cast<std::int32_t>(children.size());
    for (const auto& child : children) {
        const float place = horizontal() ? child->position().x : -child->position().y;
        const auto index = static_cast<std::int32_t>(std::lround(place / itemSize_));
        // The same child stands for every count-th place; the nearest one to the middle is seen.
        const float rounds = std::round((seen - place) / (itemSize_ * static_cast<float>(count)));
        // Five children 100 apart, the middle at 460: the child at place 0 is 0.92 rounds away,
        // rounded to 1, and goes to place 5. With a greatest index of 4 it would stay.
        const std::int32_t wanted = index + static_cast<std::int32_t>(rounds) * count;
        if (wanted == index || (minIndex_ != maxIndex_ && (wanted < minIndex_ || wanted > maxIndex_)))
            continue;
        Put(*child, wanted);
    }
}

}  // namespace engine
