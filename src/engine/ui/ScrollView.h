// Scrolls what is below a clipping panel: it moves the panel and its clip offset by opposite amounts, so that
// the clip region stays where it is on the screen.
#pragma once

#include "engine/ui/Panel.h"
#include "engine/ui/PointerListener.h"
#include "engine/ui/ScrollBar.h"

namespace engine {

ENUM(ScrollDirection, Horizontal, Vertical, Unrestricted, Custom)
ENUM(DragEffect,
     None,               // stops when it is let go
     Momentum,           // goes on for a while
     MomentumAndSpring)  // and can be pulled beyond its ends, from where it springs back

// Brings a scroll view's panel to a place, swiftly at first; disabled once it is there.
class SpringMotion : public Component {
public:
    static void Begin(SceneObject& panel, Vec2 target, float strength = 13);

protected:
    void AfterUpdate() override;

private:
    Vec2 target_{0, 0};
    float strength_ = 13;

    TEMPLATE_FIELDS(SpringMotion, target_, strength_)
};

class ScrollView : public Component {
public:
    // The panel on its own object.
    const Ref<Panel>& panel() const;

    ScrollDirection direction() const { return direction_; }
    void SetDirection(ScrollDirection direction) { direction_ = direction; }
    bool movesHorizontally() const { return way().x > 0; }
    bool movesVertically() const { return way().y > 0; }
    DragEffect dragEffect() const { return dragEffect_; }
    void SetDragEffect(DragEffect effect) { dragEffect_ = effect; }
    float wheelFactor() const { return wheelFactor_; }
    void SetWheelFactor(float factor) { wheelFactor_ = factor; }
    // Where the content stands after `ResetPosition`, and whenever the region has room for more than it.
    Pivot contentPivot() const { return contentPivot_; }
    void SetContentPivot(Pivot pivot) { contentPivot_ = pivot; }

    const Ref<ScrollBar>& horizontalBar() const { return horizontalBar_; }
    const Ref<ScrollBar>& verticalBar() const { return verticalBar_; }
    void SetHorizontalBar(const Ref<ScrollBar>& bar);
    void SetVerticalBar(const Ref<ScrollBar>& bar);

    // The union of the active widgets below, in the panel's coordinates, at this very moment.
    Rect extent() const;

    void ResetPosition();
    // Moves the content, without regard to its ends or to the direction.
    void MoveBy(Vec2 way);
    // Moves the content back to where its ends belong, in the directions in which it scrolls or in the given
    // ones; false when it was there.
    bool RestrictWithinBounds(bool atOnce) {
        return RestrictWithinBounds(atOnce, movesHorizontally(), movesVertically());
    }
    bool RestrictWithinBounds(bool atOnce, bool horizontally, bool vertically);
    void UpdateBars();

    // What a player does.
    void Press(bool pressed);
    void Drag(Vec2 way);
    void Scroll(float steps);

    // Ends every motion.
    void Stop();
    // In units a second.
    Vec2 momentum() const { return momentum_; }
    bool dragging() const { return dragging_; }

    CallbackList<>& onDragStart() { return onDragStart_; }
    CallbackList<>& onDragEnd() { return onDragEnd_; }

protected:
    void OnStart() override;
    void AfterUpdate() override;
    void OnDeactivate() override;

private:
    Vec2 way() const;  // 1 for each axis in which it moves
    Vec2 Missing(const Rect& content) const;
    void FollowBars();
    void NoteSpeed();
    void Listen(Ref<ScrollBar>& bar, const Ref<ScrollBar>& other);

    ScrollDirection direction_ = ScrollDirection::Vertical;
    Vec2 customWay_{1, 1};  // for the custom direction
    DragEffect dragEffect_ = DragEffect::MomentumAndSpring;
    float wheelFactor_ = 0.25F;
    Pivot contentPivot_ = Pivot::TopLeft;
    Ref<ScrollBar> horizontalBar_;
    Ref<ScrollBar> verticalBar_;
    CallbackList<> onDragStart_;
    CallbackList<> onDragEnd_;

    mutable Ref<Panel> panel_;
    Vec2 momentum_{0, 0};
    Vec2 dragged_{0, 0};  // since the last frame
    bool dragging_ = false;
    bool isCaught_ = false;  // stopped where it must not stay, by a finger that may still hold it

    TEMPLATE_FIELDS(ScrollView, direction_, customWay_, dragEffect_, wheelFactor_, contentPivot_,
                    horizontalBar_, verticalBar_, onDragStart_, onDragEnd_)
    TEMPLATE_OPERATIONS(ScrollView, ResetPosition)
};

// Passes presses, drags and the wheel on its collider to a scroll view.
class DragScroll : public Component, public PointerListener {
public:
    // The nearest one above unless another is set.
    Ref<ScrollView> scrollView() const;

    void OnPress(bool pressed) override;
    void OnDrag(Vec2 way) override;
    void OnScroll(float steps) override;

private:
    Ref<ScrollView> scrollView_;

    TEMPLATE_FIELDS(DragScroll, scrollView_)
};

}  // namespace engine
