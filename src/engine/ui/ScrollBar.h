// Shows which part of a list is seen, and moves it.
#pragma once

#include "engine/ui/Slider.h"

namespace engine {

// Its value is how far the list is scrolled, divided by what does not fit. It hides while everything fits.
class ScrollBar : public Slider {
public:
    // The share of the list that is seen, which is the length of the foreground, though never too short to
    // touch.
    float shown() const { return shown_; }
    // Shows where the list stands, without running `onChange`.
    void Follow(float value, float shown);

protected:
    Vec2 Covered() const override { return Vec2(value_ * (1 - shown_)) + Vec2(0, shown_); }
    float ValueFor(float share, float grip) const override;

private:
    float shown_ = 1;

    TEMPLATE_FIELDS(ScrollBar, shown_)
};

}  // namespace engine
