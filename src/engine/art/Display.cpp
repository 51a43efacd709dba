/*
 * Turns what SDL reports about a window into PlatformEvents and keeps the canvas fitted into that
 * window; a second form has no window and reports only what is pushed. Poll lets Pump add the
 * platform's news to the list of events and then hands the list over. In the window, Translate
 * sorts the news and converts positions to canvas units with the place and scale that FitCanvas
 * last worked out. So FitCanvas has to run again whenever the size in pixels may have changed.
 */
#include "engine/art/Display.h"

#include <SDL2/SDL.h>

#include <csignal>
#include <utility>

#include "engine/Log.h"
#include "engine/art/Surface.h"
#include "engine/art/TextureCache.h"

namespace engine {
namespace {

using Kind = PlatformEvent::Kind;

class Window : public Display {
public:
    Window(const std::string& title, Bitmap icon);

    Vec2 canvas() const override { return canvas_; }
    bool isWatched() const override { return true; }
    bool isFullScreen() const override {
        return (SDL_GetWindowFlags(window_.get()) & SDL_WINDOW_FULLSCREEN) != 0;
    }
    void SetFullScreen(bool isFull) override {
        SDL_SetWindowFullscreen(window_.get(), isFull ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
        FitCanvas();  // the window may have its new size already, and this frame is still to be drawn
    }
    Renderer& renderer() override { return *renderer_; }
    TextureCache& textures() override { return *textures_; }

    void StartTyping(const Rect& field) override;
    void StopTyping() override { SDL_StopTextInput(); }

protected:
    void Pump() override;

private:
    void FitCanvas();
    void Translate(const SDL_Event& event);
    void TranslateKey(const SDL_KeyboardEvent& key);
    void TranslateFinger(const SDL_TouchFingerEvent& touch, Kind kind);
    Vec2 ToCanvas(Vec2 share) const;
    Vec2 Size() const;  // in the units of mouse positions, which are not always pixels

    // Members go in reverse order, so the textures are destroyed before the renderer and the
    // renderer before this hold on the window.
    std::shared_ptr<SDL_Window> window_;
    std::unique_ptr<Renderer> renderer_;
    std::unique_ptr<TextureCache> textures_;
    Vec2 canvas_{MIN_WIDTH, HEIGHT};
    Rect place_;                                        // of the canvas in the window, in pixels
    // The index is the pointer number that events carry. An empty entry is a number that is free
    // again.
    std::vector<std::optional<SDL_FingerID>> fingers_;  // those that touch, by their number
};

Window::Window(const std::string& title, Bitmap icon) {
    // Else the desktop's panel shows the name of the program's file, and what locks the screen none at all.
    SDL_SetHint(SDL_HINT_APP_NAME, title.c_str());
    // The 0 leaves a value alone that the environment already has.
    SDL_setenv("SDL_VIDEO_X11_WMCLASS", title.c_str(), 0);
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");  // a touch is told once
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");  // until it has the focus
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) {
        throw Error("DeviceError", fmt::format("no screen: {}; --headless plays without", SDL_GetError()));
    }
    // SDL turns SIGTERM into a Quit event. A terminal that is closed sends SIGHUP, which does the same unless
    // it was ignored.
    if (std::signal(SIGHUP, [](int) { std::raise(SIGTERM); }) == SIG_IGN) std::signal(SIGHUP, SIG_IGN);
    // Where there is no screen, SDL draws on one that nobody sees. That is an error unless somebody has asked
    // for it.
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    // A driver named in SDL_VIDEODRIVER skips this test, so a run on purpose without a visible
    // screen still works.
    if (!SDL_getenv("SDL_VIDEODRIVER") && (driver == "offscreen" || driver == "dummy" || driver == "evdev")) {
        throw Error("DeviceError",
                    "no screen: neither DISPLAY nor WAYLAND_DISPLAY leads to one; --headless plays without");
    }
    // Full size where the screen has room for it and for the window's frame, two thirds of a very fine one.
    SDL_Rect room{0, 0, 0, 0};
    SDL_GetDisplayUsableBounds(0, &room);
    // The room 1920 by 1040 gives the least of max(1, 0.715), 0.997 and 1.5, so 0.997 and a window
    // of 1275 by 956. With 3840 by 2160 it is the least of 1.485, 2.07 and 3, so 1.485. If the
    // bounds cannot be had, the height stays 0 and the window gets the canvas's least size.
    const float fitting =
        room.h > 0
            ? std::min({std::max(1.F, 0.66F * static_cast<float>(room.h) / HEIGHT),
                        0.92F * static_cast<float>(room.h) / HEIGHT, static_cast<float>(room.w) / MIN_WIDTH})
            : 1.F;
    SDL_Window* window = SDL_CreateWindow(
        title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, static_cast<int>(MIN_WIDTH * fitting),
        static_cast<int>(HEIGHT * fitting), SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!window) throw Error("DeviceError", fmt::format("cannot open a window: {}", SDL_GetError()));
    // From here on the window and the video subsystem are released together, also when a later
    // step of this constructor throws.
    window_ = {window, [](SDL_Window* closed) {
                   SDL_DestroyWindow(closed);
                   SDL_QuitSubSystem(SDL_INIT_VIDEO);
               }};
    SDL_SetWindowMinimumSize(window, 320, 240);
    if (!icon.empty()) {
        // SDL expects colours without alpha multiplied in. The icon came by value, so the caller's
        // bitmap is not changed. The SDL surface only borrows these pixels and is freed while they
        // still exist.
        MakeStraight(icon);
        SDL_Surface* const picture =
            SDL_CreateRGBSurfaceWithFormatFrom(icon.pixels().data(), icon.width(), icon.height(), 32,
                                               icon.width() * 4, SDL_PIXELFORMAT_ARGB8888);
        SDL_SetWindowIcon(window, picture);
        SDL_FreeSurface(picture);
    }
    // SDL may begin with text input switched on. Switched off here, it gives text only after
    // StartTyping.
    SDL_StopTextInput();
    renderer_ = Renderer::Of(window_);
    constexpr std::size_t BUDGET = std::size_t{40} << 20;  // more than any screen of the game shows
    textures_ = std::make_unique<TextureCache>(*renderer_, TextureCache::Settings{.budget = BUDGET});
    FitCanvas();
}

// Fits the canvas into the window's pixels. 1920 by 1080 gives a canvas 1706.7 wide at scale
// 1.125, which fills the window. 800 by 1000 would give a width of 768, which is raised to 1280;
// the scale is then min(0.625, 1.04) = 0.625, and the canvas covers 800 by 600 with 200 pixels
// free above and below.
void Window::FitCanvas() {
    // If a step below throws, place_ stays empty, and that is how Pump knows to try again. It gets
    // its value only after SetCanvas has returned.
    place_ = {};  // until the window can be drawn into
    const Vec2 pixels = glm::max(renderer_->pixels(), glm::ivec2(1, 1));
    canvas_ = {std::clamp(HEIGHT * pixels.x / pixels.y, MIN_WIDTH, MAX_WIDTH), HEIGHT};
    const float scale = std::min(pixels.x / canvas_.x, pixels.y / canvas_.y);
    const Rect place = Rect::Centered(pixels / 2.F, canvas_ * scale);
    renderer_->SetCanvas(place, scale);
    place_ = place;
}

// `share` is 0 to 1 across the window.
Vec2 Window::ToCanvas(Vec2 share) const {
    // In a window of 800 by 1000 pixels the middle is (400, 500); less the corner (0, 200) and
    // divided by 0.625 it is (640, 480), the middle of the canvas. A point beside the canvas is
    // not clamped, so it may be negative or beyond the canvas's size.
    return (share * Vec2(renderer_->pixels()) - place_.min()) / renderer_->scale();
}

Vec2 Window::Size() const {
    glm::ivec2 size{1, 1};
    SDL_GetWindowSize(window_.get(), &size.x, &size.y);
    // At least 1 each way, since mouse positions are divided by this.
    return glm::max(size, glm::ivec2(1, 1));
}

// Retries a fitting that did not finish before it translates events, since their positions depend
// on it.
void Window::Pump() {
    if (place_.empty()) Guarded("the size of the window", [this] { FitCanvas(); });
    SDL_Event event;
    while (SDL_PollEvent(&event)) Translate(event);
}

void Window::Translate(const SDL_Event& event) {
    switch (event.type) {
        case SDL_QUIT:
            Push({.kind = Kind::Quit});
            break;
        case SDL_APP_WILLENTERBACKGROUND:
            Push({.kind = Kind::Pause, .on = true});
            break;
        case SDL_APP_DIDENTERFOREGROUND:
            Push({.kind = Kind::Pause});
            break;
        case SDL_RENDER_DEVICE_RESET:
            // After a device reset the old textures hold nothing usable, so the cache is emptied
            // before the canvas is set up anew. A reset of the targets below leaves the textures
            // alone.
            textures_->Clear();
            FitCanvas();
            break;
        case SDL_RENDER_TARGETS_RESET:
            FitCanvas();
            break;
        case SDL_WINDOWEVENT:
            switch (event.window.event) {
                case SDL_WINDOWEVENT_SHOWN:
                case SDL_WINDOWEVENT_EXPOSED:
                    FitCanvas();  // the renderer shows its picture anew
                    break;
                case SDL_WINDOWEVENT_SIZE_CHANGED:
                    // The fitting comes before the event, so whoever handles Resized already finds
                    // the new canvas size.
                    FitCanvas();
                    Push({.kind = Kind::Resized});
                    break;
                case SDL_WINDOWEVENT_FOCUS_GAINED:
                    SDL_DisableScreenSaver();  // somebody may watch reels that turn by themselves
                    Push({.kind = Kind::Focus, .on = true});
                    break;
                case SDL_WINDOWEVENT_FOCUS_LOST:
                    SDL_EnableScreenSaver();
                    Push({.kind = Kind::Focus});
                    break;
                case SDL_WINDOWEVENT_MINIMIZED:
                    Push({.kind = Kind::Pause, .on = true});
                    break;
                case SDL_WINDOWEVENT_RESTORED:
                    FitCanvas();
                    Push({.kind = Kind::Pause});
                    break;
                default:
                    break;
            }
            break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.button != SDL_BUTTON_LEFT) break;
            // Mouse positions come in window units, so they are made a share of the window first.
            // No pointer is given, which leaves it at MOUSE.
            Push({.kind = event.type == SDL_MOUSEBUTTONDOWN ? Kind::PointerDown : Kind::PointerUp,
                  .position = ToCanvas(Vec2(event.button.x, event.button.y) / Size())});
            break;
        case SDL_MOUSEMOTION:
            Push({.kind = Kind::PointerMove,
                  .position = ToCanvas(Vec2(event.motion.x, event.motion.y) / Size())});
            break;
        case SDL_MOUSEWHEEL:
            Push({.kind = Kind::Wheel,
                  .position = ToCanvas(Vec2(event.wheel.mouseX, event.wheel.mouseY) / Size()),
                  .wheel = {event.wheel.preciseX, event.wheel.preciseY}});
            break;
        case SDL_FINGERDOWN:
            TranslateFinger(event.tfinger, Kind::PointerDown);
            break;
        case SDL_FINGERMOTION:
            TranslateFinger(event.tfinger, Kind::PointerMove);
            break;
        case SDL_FINGERUP:
            TranslateFinger(event.tfinger, Kind::PointerUp);
            break;
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            TranslateKey(event.key);
            break;
        case SDL_TEXTINPUT:
            Push({.kind = Kind::Text, .text = event.text.text});
            break;
        case SDL_TEXTEDITING:
            Push({.kind = Kind::Draft, .text = event.edit.text});
            break;
        case SDL_TEXTEDITING_EXT:  // a long one
            Push({.kind = Kind::Draft, .text = event.editExt.text});
            // This kind of event hands its text over to the receiver. Push has its own copy in a
            // std::string by now, so the text can be freed.
            SDL_free(event.editExt.text);
            break;
        default:
            break;
    }
}

void Window::TranslateKey(const SDL_KeyboardEvent& key) {
    const SDL_Keycode code = key.keysym.sym;
    const bool down = key.type == SDL_KEYDOWN;
    // The back key gives one Back for each press: repeats and the release are dropped, and no
    // KeyDown or KeyUp is sent for it.
    if (code == SDLK_AC_BACK) {
        if (down && key.repeat == 0) Push({.kind = Kind::Back});
        return;
    }
    // Keys that write another script are named by their place, so Ctrl+A is the same keys there.
    const bool isLatin = code < 0x80 || (code & SDLK_SCANCODE_MASK) != 0;
    Push({.kind = down ? Kind::KeyDown : Kind::KeyUp,
          .on = key.repeat != 0,
          .text = isLatin ? SDL_GetKeyName(code) : SDL_GetScancodeName(key.keysym.scancode)});
}

// Gives each touching finger a small number that stays the same until it is lifted. Moves and
// releases of a finger whose press was not seen are dropped.
void Window::TranslateFinger(const SDL_TouchFingerEvent& touch, Kind kind) {
    auto finger = std::find(fingers_.begin(), fingers_.end(), touch.fingerId);
    if (finger == fingers_.end()) {
        if (kind != Kind::PointerDown) return;
        // The lowest free number is used first. If fingers 0 and 1 touch and 0 is lifted, the next
        // one becomes 0 while the other stays 1; the list grows only when no entry is free.
        finger = std::find(fingers_.begin(), fingers_.end(), std::nullopt);
        if (finger == fingers_.end()) finger = fingers_.insert(finger, std::nullopt);
        *finger = touch.fingerId;
    }
    // The entry is freed before the event is sent, but the iterator still points to it, so the
    // release carries the same number as the press.
    if (kind == Kind::PointerUp) *finger = std::nullopt;
    Push({.kind = kind,
          .pointer = static_cast<std::int32_t>(finger - fingers_.begin()),
          .position = ToCanvas({touch.x, touch.y})});
}

// Tells the input method where the text appears, the way of ToCanvas backwards: from canvas units
// to pixels, then to window units. Where a window of 1000 units has 2000 pixels, the ratio is 0.5.
void Window::StartTyping(const Rect& field) {
    const Vec2 ratio = Size() / Vec2(glm::max(renderer_->pixels(), glm::ivec2(1, 1)));
    const glm::ivec2 at = (place_.min() + field.min() * renderer_->scale()) * ratio;
    const glm::ivec2 size = field.size() * renderer_->scale() * ratio;
    const SDL_Rect rect{at.x, at.y, size.x, size.y};
    SDL_SetTextInputRect(&rect);
    SDL_StartTextInput();
}

// Has no platform to listen to, so it keeps the empty Pump, and typing needs no preparation. Full
// screen is only a remembered flag that leaves the canvas as it is.
class Scripted : public Display {
public:
    explicit Scripted(Vec2 canvas) : canvas_(canvas) {}

    Vec2 canvas() const override { return canvas_; }
    bool isWatched() const override { return false; }
    void SetCanvas(Vec2 size) override {
        // A renderer has the size it was made with, so it is dropped here and made with the new
        // size when next asked for. References that renderer() or textures() gave out before are
        // no longer valid.
        canvas_ = size;
        textures_.reset();  // they belong to the renderer
        renderer_.reset();
        Push({.kind = Kind::Resized});
    }
    bool isFullScreen() const override { return isFullScreen_; }
    void SetFullScreen(bool isFull) override { isFullScreen_ = isFull; }
    Renderer& renderer() override {
        if (!renderer_) renderer_ = Renderer::OffScreen(glm::ivec2(canvas_));
        return *renderer_;
    }
    TextureCache& textures() override {
        if (!textures_) {
            TextureCache::Settings settings;
            settings.settleFrames = 0;  // single pictures are drawn, each as good as it gets
            settings.patience = {};
            // Asking through renderer() makes the renderer first if there is none yet.
            textures_ = std::make_unique<TextureCache>(renderer(), settings);
        }
        return *textures_;
    }

    void StartTyping(const Rect& field) override {}
    void StopTyping() override {}

private:
    Vec2 canvas_;
    bool isFullScreen_ = false;
    std::unique_ptr<Renderer> renderer_;
    std::unique_ptr<TextureCache> textures_;
};

}  // namespace

std::vector<PlatformEvent> Display::Poll() {
    // Events pushed since the last call are already in the list, so they come before those that
    // Pump adds.
    Pump();
    return std::exchange(events_, {});
}

std::unique_ptr<Display> OpenWindow(const std::string& title, Bitmap icon) {
    return std::make_unique<Window>(title, std::move(icon));
}

std::unique_ptr<Display> ScriptedDisplay(Vec2 canvas) {
    return std::make_unique<Scripted>(canvas);
}

}  // namespace engine
