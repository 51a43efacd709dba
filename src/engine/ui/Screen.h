// Stands between the display and the widgets. The frame loop hands it the display's events and lets it draw.
#pragma once

#include <memory>

#include "engine/art/Display.h"
#include "engine/ui/DrawList.h"
#include "engine/ui/PointerInput.h"

namespace engine {

class Screen {
public:
    explicit Screen(Display& display);
    ~Screen();

    // The one of the running game.
    static Screen& current();
    static bool exists();

    // Width and height of the canvas; the height is always 960.
    Vec2 canvas() const { return display_.canvas(); }
    Display& display() { return display_; }
    PointerInput& input() { return input_; }
    DrawList& order() { return order_; }

    // Step 8 of a frame: what has been left to its end is laid out, then everything is drawn, if wanted.
    void LayOut();
    void Draw();

private:
    Display& display_;
    DrawList order_;
    PointerInput input_;
};

}  // namespace engine
