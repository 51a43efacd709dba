/*
 * Runs the end of a frame: work put off until then, then the drawing of all widgets and drawables
 * in the order of the draw list. For each item it fills a shared painter with placement, clip and
 * fading before the component draws itself. The latest screen made is the current one until a
 * screen is destroyed.
 */
#include "engine/ui/Screen.h"

#include "engine/Log.h"
#include "engine/art/Display.h"
#include "engine/art/Renderer.h"
#include "engine/art/TextureCache.h"
#include "engine/ui/Drawable.h"
#include "engine/ui/Widget.h"

namespace engine {
namespace {

Screen* currentScreen_ = nullptr;

}  // namespace

Screen::Screen(Display& display) : display_(display), input_(*this) {
    currentScreen_ = this;
}
Screen::~Screen() {
    currentScreen_ = nullptr;
}

Screen& Screen::current() {
    if (!currentScreen_) throw StateError("there is no screen");
    return *currentScreen_;
}
bool Screen::exists() {
    return currentScreen_ != nullptr;
}
bool Screen::isWatched() {
    return exists() && current().display_.isWatched();
}

bool Screen::isComplete() {
    return !isWatched() || current().display_.textures().isComplete();
}

Vec2 Screen::canvas() const {
    return display_.canvas();
}

DrawList& Screen::order() {
    // Refreshed at each call, so hits and drawing follow changes made since the last one.
    order_.Refresh(canvas());
    return order_;
}

void Screen::LayOut() {
    for (std::size_t i = 0; i < later_.size(); ++i) {  // laying out one can ask for another
        // Runs a copy, because work that calls `LayOutLater` can make the vector move its
        // elements. The size is read anew each round, so added work still runs in this call.
        Guarded("laying out", Callback<>(later_[i]));
    }
    later_.clear();
}

void Screen::Draw(std::chrono::steady_clock::time_point begin) {
    TextureCache& textures = display_.textures();
    textures.BeginFrame(begin);
    DrawWidgets();
    // The second pass clears and redraws everything, now with the pictures that have arrived.
    if (textures.AwaitNew()) DrawWidgets();
}

void Screen::DrawWidgets() {
    // On an 8-bit channel this is at most 255 / 512, less than half a step.
    constexpr float INVISIBLE = 1.F / 512;
    const DrawList& order = this->order();
    Renderer& renderer = display_.renderer();
    renderer.Clear(BLACK);

    Painter painter(display_);
    std::int32_t clip = 0;
    for (std::size_t i = 0; i < order.size(); ++i) {
        const DrawList::Item item = order[i];
        if (item.alpha < INVISIBLE) continue;
        // The renderer's clip is set only where it changes between neighbours in the order.
        if (item.clip != clip) {
            clip = item.clip;
            renderer.SetClip(order.clip(item));
        }
        // Set for each item, since `UseWorldPoints` overwrites the placement.
        painter.placement_ = item.placement;
        painter.world_ = order.view(item);
        painter.visible_ = order.clip(item);
        painter.alpha_ = item.alpha;
        Component& component = *item.component;
        if (!component.alive()) continue;  // a callback of another widget has destroyed it
        try {
            if (component.role() == Component::Role::Widget) {
                static_cast<Widget&>(component).Draw(painter);
            } else {
                static_cast<Drawable&>(component).Draw(painter);
            }
        } catch (...) {
            // Caught for each component, so one that fails does not keep the rest from being
            // drawn.
            LogException(std::current_exception(), "drawing " + component.object().name());
        }
    }
}

}  // namespace engine
