/*
 * Turns the pointer's place over a widget into a value from 0 to 1 and shows that value by a
 * foreground and a thumb. A press or drag asks `PointerShare` for the place, `ValueFor` for the
 * value, and `SetValue` clamps, shows and announces it. Subclasses may override `Covered` and
 * `ValueFor`, which describe the same relation in opposite directions.
 */
#include "engine/ui/Slider.h"

#include "engine/FieldReader.h"
#include "engine/ui/Screen.h"

namespace engine {

REGISTER_COMPONENT(Slider)

namespace {

// The part of a box between two shares of its length, in the direction of filling.
Rect Between(const Rect& box, FillDirection direction, Vec2 shares) {
    // From 0.2 to 0.5 of a box 100 wide, the shares are 20 and 50 wide, which leaves 30 beginning
    // at 20, or at 50 from right to left. Equal shares give a part without length, whose centre
    // places the thumb.
    const Rect from = ShareOf(box, direction, shares.x), to = ShareOf(box, direction, shares.y);
    switch (direction) {
        case FillDirection::LeftToRight:
            return {from.x + from.width, box.y, to.width - from.width, box.height};
        case FillDirection::RightToLeft:
            return {to.x, box.y, to.width - from.width, box.height};
        case FillDirection::BottomToTop:
            return {box.x, from.y + from.height, box.width, to.height - from.height};
        case FillDirection::TopToBottom:
            return {box.x, to.y, box.width, to.height - from.height};
    }
    return box;
}

}  // namespace

void Slider::SetValue(float value) {
    value = std::clamp(value, 0.F, 1.F);
    // Also ends the round when a listener sets the same value again.
    if (value == value_) return;
    value_ = value;
    ShowValue();
    onChange_.Run();
}

void Slider::SetDirection(FillDirection direction) {
    direction_ = direction;
    ShowValue();
}

void Slider::OnFieldsWritten() {
    if (active()) ShowValue();
}

const Widget* Slider::way() const {
    return background_ ? background_.get() : object().GetComponent<Widget>().get();
}

void Slider::ShowValue() {
    const Widget* way = this->way();
    if (!way) return;
    const Rect part = Between(way->box(), direction_, Covered());
    if (auto* sprite = dynamic_cast<Sprite*>(foreground_.get());
        sprite && sprite->kind() == SpriteKind::Filled) {
        sprite->SetDirection(direction_);
        // A filled sprite keeps its size and cuts itself, always from the beginning, so only the
        // end of the covered part matters.
        sprite->SetFill(Covered().y);
    } else if (foreground_) {
        foreground_->SetSize(part.size());
        const Vec2 place = part.min() + ShareOf(foreground_->pivot()) * part.size();
        foreground_->object().SetWorldPosition(way->object().ToWorld({place, 0}));
    }
    if (!thumb_) return;
    const Rect end = Between(way->box(), direction_, Vec2(Covered().y));
    thumb_->SetWorldPosition(way->object().ToWorld({end.center(), 0}));
}

// Where the pointer is along the way, from 0 to 1.
float Slider::PointerShare() const {
    const Widget* way = this->way();
    if (!way || !Screen::exists()) return value_;
    const auto point = PlacementOf(way->object()).Back(Screen::current().input().position());
    const Rect box = way->box();
    if (!point || box.empty()) return value_;
    const Vec2 share = (*point - box.min()) / box.size();
    switch (direction_) {
        case FillDirection::LeftToRight:
            return share.x;
        case FillDirection::RightToLeft:
            return 1 - share.x;
        case FillDirection::BottomToTop:
            return share.y;
        case FillDirection::TopToBottom:
            return 1 - share.y;
    }
    return value_;
}

void Slider::OnPress(bool pressed) {
    if (!pressed) return;
    const float share = PointerShare();
    // With 0.2 to 0.5 covered, a press at 0.3 gives a grip of 0.1 and one at 0.8 gives 0.15.
    const Vec2 covered = Covered();
    // A foreground that the pointer takes hold of stays where it is, else its middle comes to the pointer.
    grip_ = share >= covered.x && share <= covered.y ? share - covered.x : (covered.y - covered.x) / 2;
    SetValue(ValueFor(share, grip_));
}

// Uses the pointer's place, not the distance, so moves beyond the ends do not add up.
void Slider::OnDrag(Vec2 way) {
    SetValue(ValueFor(PointerShare(), grip_));
}

}  // namespace engine
