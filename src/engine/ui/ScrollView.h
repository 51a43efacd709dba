// Scrolls the widgets below a clipping panel: it moves the panel and its clip offset by opposite amounts, so that the
// region stays where it is on the screen.
#pragma once

#include <optional>

#include "engine/ui/Panel.h"
#include "engine/ui/PointerListener.h"
#include "engine/ui/ScrollBar.h"

namespace engine {

ENUM(ScrollDirection, Horizontal, Vertical, Unrestricted, Custom)
ENUM(DragEffect,
     None,                // stops when it is let go
     Momentum,            // goes on for a while
     MomentumAndSpring)   // and can be pulled beyond its ends, from where it comes back

class ScrollView : public Component {
public:
    // The panel on its own object.
    Ref<Panel> panel() const;

    ScrollDirection direction() const { return direction_; }
    void SetDirection(ScrollDirection direction) { direction_ = direction; }
    DragEffect dragEffect() const { return dragEffect_; }
    void SetDragEffect(DragEffect effect) { dragEffect_ = effect; }
    float wheelFactor() const { return wheelFactor_; }
    void SetWheelFactor(float factor) { wheelFactor_ = factor; }
    // Where the content stands in the region at the start.
    Pivot contentPivot() const { return contentPivot_; }
    void SetContentPivot(Pivot pivot) { contentPivot_ = pivot; }

    const Ref<ScrollBar>& horizontalBar() const { return horizontalBar_; }
    const Ref<ScrollBar>& verticalBar() const { return verticalBar_; }
    void SetBars(const Ref<ScrollBar>& horizontal, const Ref<ScrollBar>& vertical);

    bool movesHorizontally() const;
    bool movesVertically() const;

    // The union of the active widgets below, as the panel sees it, at this very moment.
    Rect extent() const;

    // Back to the start.
    void ResetPosition();
    // Moves the content by so much, without regard to its ends.
    void MoveBy(Vec2 way);
    // Moves the content back to where its ends fit; true when that was needed.
    bool RestrictWithinBounds(bool atOnce, bool horizontally = true, bool vertically = true);
    void UpdateBars();

    // As a player does it.
    void Press(bool pressed);
    void Drag(Vec2 way);
    void Scroll(float steps);

    // Ends every motion.
    void Stop();
    Vec2 momentum() const { return momentum_; }
    void SetMomentum(Vec2 momentum) { momentum_ = momentum; }
    bool dragging() const { return dragging_; }

    // Glides until the panel stands at this place of its parent.
    void GlideTo(Vec2 position, double seconds = 0.3);

    CallbackList<>& onDragStart() { return onDragStart_; }
    CallbackList<>& onDragEnd() { return onDragEnd_; }
    CallbackList<>& onStop() { return onStop_; }

protected:
    void OnStart() override;
    void AfterUpdate() override;

private:
    ScrollDirection direction_ = ScrollDirection::Vertical;
    DragEffect dragEffect_ = DragEffect::MomentumAndSpring;
    float wheelFactor_ = 0.25F;
    Pivot contentPivot_ = Pivot::TopLeft;
    Ref<ScrollBar> horizontalBar_;
    Ref<ScrollBar> verticalBar_;
    CallbackList<> onDragStart_;
    CallbackList<> onDragEnd_;
    CallbackList<> onStop_;

    Vec2 momentum_{0, 0};
    bool pressed_ = false;
    bool dragging_ = false;

    TEMPLATE_FIELDS(ScrollView, direction_, dragEffect_, wheelFactor_, contentPivot_, horizontalBar_, verticalBar_,
                    onDragStart_, onDragEnd_, onStop_)
};

// Passes presses, drags and the wheel on its collider to a scroll view.
class DragScroll : public Component, public PointerListener {
public:
    // The nearest one above unless another is set.
    Ref<ScrollView> scrollView() const;
    void SetScrollView(const Ref<ScrollView>& view) { scrollView_ = view; }

    void OnPress(bool pressed) override;
    void OnDrag(Vec2 way) override;
    void OnScroll(float steps) override;

private:
    Ref<ScrollView> scrollView_;

    TEMPLATE_FIELDS(DragScroll, scrollView_)
};

}  // namespace engine
