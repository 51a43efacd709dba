// Shows which part of a list is seen, and moves it.
#pragma once

#include "engine/ui/Slider.h"

namespace engine {

// The value is the offset divided by what does not fit; 0 when everything fits.
class ScrollBar : public Slider {
public:
    // The share of the list that is seen, which is the length of the foreground.
    float shown() const { return shown_; }
    void SetShown(float share);

protected:
    void ShowValue() override;

private:
    float shown_ = 1;

    TEMPLATE_FIELDS(ScrollBar, shown_)
};

}  // namespace engine
