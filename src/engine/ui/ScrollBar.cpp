#include "engine/ui/ScrollBar.h"

#include "engine/FieldReader.h"

namespace engine {

REGISTER_COMPONENT(ScrollBar)

void ScrollBar::Follow(float value, float shown) {
    constexpr float SHORTEST = 0.08F;  // of the way: what a finger can still take hold of
    shown = std::max(shown, SHORTEST);
    object().SetActive(shown < 1);
    if (value == value_ && shown == shown_) return;
    value_ = value;
    shown_ = shown;
    ShowValue();
}

float ScrollBar::ValueFor(float share, float grip) const {
    return shown_ < 1 ? (share - grip) / (1 - shown_) : 0;
}

}  // namespace engine
