// The screen and everything that a player touches: one device with a real and a scripted form.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/Geometry.h"
#include "engine/art/Bitmap.h"

namespace engine {

class Renderer;
class TextureCache;

struct PlatformEvent {
    enum class Kind : std::int32_t {
        Resized,      // the canvas has another size
        Focus,        // on: gained, off: lost
        Pause,        // on: the game is hidden, off: it is shown again
        Back,         // the back key of a phone
        Quit,         // the player closes the game
        Link,         // text: a link that opens the game at some place
        PointerDown,  // pointer, position
        PointerMove,
        PointerUp,
        Wheel,    // position, wheel: steps to the right and up
        KeyDown,  // text: the key's name, such as "Return", "Left" or "A"; on: a repeat of a key held down
        KeyUp,
        Text,   // text: what was typed
        Draft,  // text: what an input method still composes; empty when it has ended
    };

    Kind kind;
    bool on = false;
    std::int32_t pointer = MOUSE;
    Vec2 position{0, 0};  // canvas units from the top left corner, y downwards
    Vec2 wheel{0, 0};
    std::string text{};

    // A finger has a number from 0 on, the left mouse button this one.
    static constexpr std::int32_t MOUSE = -1;
};

// The canvas is 960 units high and at least 1280 wide; a wider window shows more at the sides.
class Display {
public:
    static constexpr float HEIGHT = 960;
    static constexpr float MIN_WIDTH = 1280;
    static constexpr float MAX_WIDTH = 2080;

    virtual ~Display() = default;

    // What has happened since the last call, the oldest first.
    std::vector<PlatformEvent> Poll();
    // Adds an event as if the platform had sent it.
    void Push(PlatformEvent event) { events_.push_back(std::move(event)); }

    virtual Vec2 canvas() const = 0;
    // As if the player had given the window another shape; only a scripted display obeys.
    virtual void SetCanvas(Vec2 size) {}

    // Whether somebody looks: then no frame may wait for what it could show later.
    virtual bool isWatched() const = 0;

    // Whether the game has the whole screen for itself.
    virtual bool isFullScreen() const = 0;
    virtual void SetFullScreen(bool isFull) = 0;

    // A scripted display makes them when first asked for: a game that draws nothing pays for nothing.
    virtual Renderer& renderer() = 0;
    virtual TextureCache& textures() = 0;

    // Whether typing gives Text events; `field` is where the text appears.
    virtual void StartTyping(const Rect& field) = 0;
    virtual void StopTyping() = 0;

protected:
    virtual void Pump() {}  // pushes what the platform has to tell

private:
    std::vector<PlatformEvent> events_;
};

// A resizable window, which lists of windows show by its title and icon; throws a DeviceError when there is
// no screen.
std::unique_ptr<Display> OpenWindow(const std::string& title, Bitmap icon = {});

// Shows nothing, and nothing happens but what is pushed. Its renderer draws into memory.
std::unique_ptr<Display> ScriptedDisplay(Vec2 canvas = {Display::MIN_WIDTH, Display::HEIGHT});

}  // namespace engine
