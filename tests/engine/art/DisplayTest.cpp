/*
 * Checks what a window makes of its size and of the platform's events, without needing a screen.
 * SDL events are pushed into SDL's own queue, and Poll hands them back as the engine's events; a
 * new window size takes effect in Poll as well, so the helpers of the fixture call it after each
 * change. SDL's function for the window's surface is replaced for the whole program, so that a
 * test can make it fail. A scripted display, which gets its events directly, is checked at the
 * end.
 */
#include "engine/art/Display.h"

#include <SDL2/SDL.h>
#include <dlfcn.h>
#include <gtest/gtest.h>

#include "engine/Log.h"
#include "engine/art/Renderer.h"

// While this is false, there is no surface for any window. It outlives a single test, so whoever
// clears it has to set it again.
static bool hasWindowMemory_ = true;

// Stands before the platform's own function, which never fails on a screen that nobody sees.
SDL_Surface* SDL_GetWindowSurface(SDL_Window* window) {
    // RTLD_NEXT finds the definition after this one, in SDL itself. An ordinary search by name
    // would find this function again and call it without end. __func__ is the name of the
    // function, so the two cannot differ.
    static const auto own = reinterpret_cast<decltype(&SDL_GetWindowSurface)>(dlsym(RTLD_NEXT, __func__));
    return hasWindowMemory_ ? own(window) : nullptr;
}

namespace engine {
namespace {

using Kind = PlatformEvent::Kind;

class WindowTest : public testing::Test {
protected:
    WindowTest() {
        // SDL chooses its driver when video starts, so this has to come before the window is
        // opened.
        setenv("SDL_VIDEODRIVER", "dummy", 1);  // a window without a screen
        display_ = OpenWindow("test");
        // Takes away what opening the window has put into the queue, so that tests begin with an
        // empty one.
        display_->Poll();
    }

    // The event of this kind that the platform's event becomes.
    PlatformEvent Send(SDL_Event event, Kind kind) {
        // SDL copies the event into its queue. Of all that one Poll returns, the first event of
        // the wanted kind counts and the rest is dropped.
        SDL_PushEvent(&event);
        for (const PlatformEvent& told : display_->Poll()) {
            if (told.kind == kind) return told;
        }
        ADD_FAILURE() << "not told: " << static_cast<int>(kind);
        return {.kind = kind};
    }

    void Resize(int width, int height) {
        std::uint32_t id = 1;  // or a later one: newer versions of SDL number other things, too
        while (!SDL_GetWindowFromID(id)) ++id;
        SDL_SetWindowSize(SDL_GetWindowFromID(id), width, height);
        display_->Poll();
    }

    std::unique_ptr<Display> display_;
};

SDL_Event MouseDown(int x, int y) {
    SDL_Event event{};
    event.type = SDL_MOUSEBUTTONDOWN;
    event.button.button = SDL_BUTTON_LEFT;
    event.button.x = x;
    event.button.y = y;
    return event;
}

SDL_Event Finger(std::uint32_t type, SDL_FingerID finger) {
    SDL_Event event{};
    event.type = type;
    event.tfinger.fingerId = finger;
    // SDL gives the place of a finger as a fraction of the window, so this is its middle.
    event.tfinger.x = event.tfinger.y = 0.5F;
    return event;
}

}  // namespace

TEST_F(WindowTest, ShowsAllOfTheCanvasInAnyShape) {
    // The canvas is 960 units high throughout. A window of 1600 x 900 has 900 / 960 pixels to the
    // unit and so shows 1600 / 0.9375 = 1706.67 units. At 2600 the width ends at 2080, and the
    // other 520 pixels are split into 260 on each side. At 640 x 960 the width allows half a pixel
    // to the unit, so 480 of the rows are used, with 240 above.
    const struct {
        int width, height;
        Vec2 canvas;
        Vec2 corner;  // of the canvas, in the window
    } rows[] = {
        {640, 480, {1280, 960}, {0, 0}},
        {1600, 900, {1706.67F, 960}, {0, 0}},  // shows more at the sides
        {2600, 960, {2080, 960}, {260, 0}},    // up to a limit
        {640, 960, {1280, 960}, {0, 240}},     // stands upright
    };
    for (const auto& row : rows) {
        Resize(row.width, row.height);
        EXPECT_NEAR(display_->canvas().x, row.canvas.x, 0.1) << row.width;
        EXPECT_EQ(display_->canvas().y, row.canvas.y);
        // A click on the corner in the window must arrive near (0, 0) on the canvas, which shows
        // that events and drawing use the same place and scale.
        const auto corner = MouseDown(static_cast<int>(row.corner.x), static_cast<int>(row.corner.y));
        EXPECT_LT(glm::length(Send(corner, Kind::PointerDown).position), 2) << row.width;
    }
}

TEST_F(WindowTest, DrawsTheFrameInWhichItTakesTheWholeScreen) {
    Renderer& renderer = display_->renderer();
    Resize(1600, 1200);  // larger than the screen
    renderer.Clear(BLACK);
    renderer.Present();
    display_->SetFullScreen(true);
    // No Poll comes between the change and this frame, so the frame must not be lost with the old
    // surface.
    renderer.Clear(WHITE);
    renderer.Present();
    EXPECT_EQ(renderer.Read().At(500, 400), WHITE);
}

TEST_F(WindowTest, ShowsEverythingAgainAfterAChangeOfSizeWithoutMemory) {
    Renderer& renderer = display_->renderer();
    Resize(1280, 960);
    hasWindowMemory_ = false;
    // These are expectations and not assertions, so that the test goes on to the line that gives
    // the memory back even if one of them fails.
    EXPECT_THROW(Resize(640, 480), Error);
    EXPECT_THROW(renderer.Present(), Error);
    hasWindowMemory_ = true;
    // No further change of size is sent. Poll has to make up for the failed one by itself, which
    // gives 640 / 1280 = 0.5 pixels to the unit.
    display_->Poll();
    EXPECT_EQ(renderer.scale(), 0.5F);
    renderer.Clear(WHITE);
    renderer.Present();
    EXPECT_EQ(renderer.Read().At(639, 479), WHITE);
}

TEST_F(WindowTest, NumbersFingersFromZero) {
    EXPECT_EQ(Send(MouseDown(0, 0), Kind::PointerDown).pointer, PlatformEvent::MOUSE);
    EXPECT_EQ(Send(Finger(SDL_FINGERDOWN, 700), Kind::PointerDown).pointer, 0);
    EXPECT_EQ(Send(Finger(SDL_FINGERDOWN, 900), Kind::PointerDown).pointer, 1);
    // Lifting a finger still tells its number and then frees it. The finger 900 keeps its 1, and
    // the next new one gets the lowest free number, 0.
    EXPECT_EQ(Send(Finger(SDL_FINGERUP, 700), Kind::PointerUp).pointer, 0);
    EXPECT_EQ(Send(Finger(SDL_FINGERMOTION, 900), Kind::PointerMove).pointer, 1);
    EXPECT_EQ(Send(Finger(SDL_FINGERDOWN, 901), Kind::PointerDown).pointer, 0);
}

TEST_F(WindowTest, TellsKeysAndTheBackKey) {
    SDL_Event key{};
    key.type = SDL_KEYDOWN;
    key.key.keysym.sym = SDLK_BACKSPACE;
    EXPECT_EQ(Send(key, Kind::KeyDown).text, "Backspace");
    key.key.keysym.sym = SDLK_AC_BACK;
    // Send fails by itself if no such event comes, so nothing else is expected here.
    Send(key, Kind::Back);
}

TEST_F(WindowTest, TellsComposedLettersAsAWhole) {
    SDL_Event draft{};
    draft.type = SDL_TEXTEDITING;
    for (const std::string text : {"に", "にほ"}) {
        // Copies no ending zero. The event was zeroed, and the second text begins with the first
        // and is longer, so a zero follows in both cases.
        text.copy(draft.edit.text, text.size());
        EXPECT_EQ(Send(draft, Kind::Draft).text, text);
        draft.edit.start = 1;  // where the next letter goes
    }
    const std::string sentence(100, 'a');
    draft.type = SDL_TEXTEDITING_EXT;
    // A hundred letters do not fit into the fixed array of the plain event, so this kind holds a
    // pointer. Its receiver frees it with SDL_free, hence the copy made by SDL.
    draft.editExt.text = SDL_strdup(sentence.c_str());
    EXPECT_EQ(Send(draft, Kind::Draft).text, sentence);
}

TEST(ScriptedDisplay, HappensOnlyWhatIsPushed) {
    const auto display = ScriptedDisplay();
    EXPECT_TRUE(display->Poll().empty());
    display->Push({.kind = Kind::Link, .text = "game://shop"});
    const auto events = display->Poll();
    ASSERT_EQ(events.size(), 1U);
    EXPECT_EQ(events[0].text, "game://shop");
    EXPECT_TRUE(display->Poll().empty());
    EXPECT_EQ(display->renderer().pixels(), glm::ivec2(1280, 960));
}

}  // namespace engine
