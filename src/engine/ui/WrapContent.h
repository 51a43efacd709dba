// Lets a few children of its object stand for a long or endless row: whoever has left the scroll view above
// at one end comes back at the other.
#pragma once

#include "engine/ui/ScrollView.h"

namespace engine {

class WrapContent : public Component {
public:
    // The distance from one child to the next.
    float itemSize() const { return itemSize_; }

    // The places that there are, counted to the right or downwards; equal ones mean that there is no end.
    std::int32_t minIndex() const { return minIndex_; }
    std::int32_t maxIndex() const { return maxIndex_; }
    void SetMinIndex(std::int32_t index) { minIndex_ = index; }
    void SetMaxIndex(std::int32_t index) { maxIndex_ = index; }

    // Puts the children side by side from place 0 on.
    void Reposition();
    // Moves those that have left the view.
    void Wrap();

    // Told of each child and its place, at first and whenever it has moved.
    using ItemCallback = Callback<SceneObject&, std::int32_t>;
    void SetItemCallback(ItemCallback callback) { onItem_ = std::move(callback); }

protected:
    void OnStart() override;
    void AfterUpdate() override;

private:
    bool horizontal() const { return !view_ || view_->movesHorizontally(); }
    void Put(SceneObject& child, std::int32_t index);

    float itemSize_ = 100;
    std::int32_t minIndex_ = 0;
    std::int32_t maxIndex_ = 0;
    ItemCallback onItem_;
    Ref<ScrollView> view_;
    Vec2 seen_{0, 0};  // the clip offset of the last time

    TEMPLATE_FIELDS(WrapContent, itemSize_, minIndex_, maxIndex_)
};

}  // namespace engine
