// Lets a few children of its object stand for a long or endless row: whoever has left the scroll view at one end comes
// back at the other.
#pragma once

#include "engine/ui/ScrollView.h"

namespace engine {

class WrapContent : public Component {
public:
    // From one child to the next.
    float itemSize() const { return itemSize_; }
    void SetItemSize(float size) { itemSize_ = size; }

    // Which places there are; equal ones mean no end.
    std::int32_t minIndex() const { return minIndex_; }
    std::int32_t maxIndex() const { return maxIndex_; }
    void SetIndexRange(std::int32_t min, std::int32_t max);

    // Puts the children in their first places.
    void Reposition();
    // Moves those that have left the view.
    void Wrap();

    // Told of each child and its place in the row, at first and whenever it has moved.
    using ItemCallback = Callback<SceneObject&, std::int32_t>;
    void SetItemCallback(ItemCallback callback) { onItem_ = std::move(callback); }

protected:
    void OnStart() override;
    void AfterUpdate() override;

private:
    float itemSize_ = 100;
    std::int32_t minIndex_ = 0;
    std::int32_t maxIndex_ = 0;
    bool hides_ = true;  // children outside the view are switched off
    ItemCallback onItem_;

    TEMPLATE_FIELDS(WrapContent, itemSize_, minIndex_, maxIndex_, hides_)
};

}  // namespace engine
