// Stands between the display and the widgets. The frame loop hands it the display's events, and lets it lay
// out and draw.
#pragma once

#include <chrono>

#include "engine/ui/DrawList.h"
#include "engine/ui/PointerInput.h"

namespace engine {

class Display;

class Screen {
public:
    explicit Screen(Display& display);
    ~Screen();
    Screen(const Screen&) = delete;
    Screen& operator=(const Screen&) = delete;

    // The screen of the running game.
    static Screen& current();
    static bool exists();
    // Whether somebody looks at it: then no frame may wait for what it could show later.
    static bool isWatched();
    // Whether the last frame has shown everything. Where somebody looks, new pictures can still be on their
    // way.
    static bool isComplete();

    // Width and height; the height is always 960.
    Vec2 canvas() const;
    Display& display() { return display_; }
    PointerInput& input() { return input_; }

    // The order of everything seen and touched, as the tree stands at this moment.
    DrawList& order();

    // The end of a frame: `LayOut` lays out what was left until then, and `Draw` draws everything anew, which
    // is for the caller to present. A game that shows nothing only lays out. `begin` is when the frame began.
    void LayOut();
    void Draw(std::chrono::steady_clock::time_point begin = std::chrono::steady_clock::now());

    // Does the work at the next laying out, unless the object to which it is bound has died by then.
    void LayOutLater(Callback<> work) { later_.push_back(std::move(work)); }

private:
    void DrawWidgets();

    Display& display_;
    DrawList order_;
    PointerInput input_;
    std::vector<Callback<>> later_;
};

}  // namespace engine
