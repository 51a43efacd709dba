// What a screen full of widgets costs: 35 panels with 10 rows of 5 widgets each, 1,750 in all.
#include <benchmark/benchmark.h>

#include "engine/Game.h"
#include "engine/World.h"
#include "engine/art/Display.h"
#include "engine/art/Renderer.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Screen.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/UICamera.h"

namespace {

using namespace engine;

// The widget gets an object of its own below the parent. That object is a template like the rest
// of the tree, so it is not live until a copy is made.
template <class T>
Ref<T> AddWidget(SceneObject& parent, const char* name, Vec2 at, std::int32_t depth) {
    const Ref<SceneObject> object = World::current().CreateTemplate(name, &parent);
    object->SetPosition({at, 0});
    const Ref<T> widget = object->AddComponent<T>();
    widget->SetSize({100, 40});
    widget->SetDepth(depth);
    return widget;
}

// A tree of its own, as a template keeps it.
Ref<SceneObject> MakeTree() {
    const Ref<SceneObject> root = World::current().CreateTemplate("UI Root");
    root->AddComponent<UIRoot>();
    for (int i = 0; i < 35; ++i) {
        const Ref<SceneObject> window = World::current().CreateTemplate("window", root.get());
        // 35 panels share 7 depths, five on each, so the drawing order cannot be told from the
        // panels' depths alone.
        window->AddComponent<Panel>()->SetDepth(i % 7);
        for (int row = 0; row < 10; ++row) {
            const Vec2 at{0, 50 * row};
            // The background and its four children are the row's 5 widgets; 35 x 10 x 5 makes
            // 1,750. The button is added last but lies at depth 1, below the icon and the texts,
            // so the order of creation is not that of depth.
            const auto back = AddWidget<Sprite>(*window, "row", at, 0);
            AddWidget<Sprite>(back->object(), "icon", {-200, 0}, 2);
            AddWidget<Label>(back->object(), "name", {-100, 0}, 3)->SetText("Lucky Seven");
            AddWidget<Label>(back->object(), "score", {0, 0}, 3)->SetText("1,234,567");
            AddWidget<Sprite>(back->object(), "button", {100, 0}, 1)->object().AddComponent<BoxCollider>();
        }
    }
    return root;
}

// The order of the members matters: the world needs the clock, the screen needs the display, and
// MakeTree asks for the current world, so the source comes last.
struct Game {
    ManualClock clock{Clock::UNIX_EPOCH_TICKS};
    World world{clock};
    std::unique_ptr<Display> display = ScriptedDisplay();
    Screen screen{*display};
    Ref<SceneObject> source = MakeTree();

    // This runs before the members are destroyed, so the world is still there when its template
    // goes.
    ~Game() { source->DestroyNow(); }
};

// Layout comes after updates, routines and animations, since these may move widgets, and drawing
// comes after layout. FinishFrame closes the frame that the clock began.
void Frame(Game& game) {
    game.clock.BeginFrame();
    game.world.RunStarts();
    game.world.RunUpdates();
    game.world.flows().StepTasks(Waiter::Phase::Frame);
    game.world.flows().StepRoutines(Waiter::Phase::Frame);
    game.world.RunAnimations();
    game.world.RunAfterUpdates();
    game.screen.LayOut();
    game.screen.Draw();
    game.display->renderer().Present();
    game.world.FinishFrame();
}

// A whole frame in which nothing happens: every widget is asked, and nothing drawn in the end. The goal is
// 0.28 ms.
void UnchangedFrame(benchmark::State& state) {
    Game game;
    game.world.Copy(*game.source);
    // The first frame starts the components and draws everything once. It stays outside the loop,
    // so that the measured ones find nothing new.
    Frame(game);
    for (auto _ : state) Frame(game);
}
BENCHMARK(UnchangedFrame)->Unit(benchmark::kMicrosecond);

// The drawing order of all widgets, from the tree alone.
void DrawListAfterAChange(benchmark::State& state) {
    Game game;
    game.world.Copy(*game.source);
    for (auto _ : state) {
        game.world.Touch();
        benchmark::DoNotOptimize(game.screen.order().size());
    }
    if (game.screen.order().size() != 1750) state.SkipWithError("not all widgets are there");
}
BENCHMARK(DrawListAfterAChange)->Unit(benchmark::kMicrosecond);

// The drawing order after all widgets have moved.
void DrawListAfterAMove(benchmark::State& state) {
    Game game;
    const auto tree = game.world.Copy(*game.source);
    float x = 0;
    for (auto _ : state) {
        // x goes 1, 0, 1 and so on, so each pass really moves the root and with it all that hangs
        // below.
        tree->SetPosition({x = 1 - x, 0, 0});
        benchmark::DoNotOptimize(game.screen.order().size());
    }
}
BENCHMARK(DrawListAfterAMove)->Unit(benchmark::kMicrosecond);

// All of it drawn anew; the sprites have no atlas, so that these are 700 texts.
void DrawScreen(benchmark::State& state) {
    Game game;
    game.world.Copy(*game.source);
    for (auto _ : state) {
        game.display->renderer().SetCanvas({0, 0, 1280, 960}, 1);
        game.screen.Draw();
        game.display->renderer().Present();
    }
}
BENCHMARK(DrawScreen)->Unit(benchmark::kMicrosecond);

void CopyTree(benchmark::State& state) {
    Game game;
    for (auto _ : state) {
        const auto tree = game.world.Copy(*game.source);
        // Clearing away is not timed, but it has to be done in each pass, or the copies would pile
        // up and the world would grow with the number of iterations.
        state.PauseTiming();
        tree->DestroyNow();
        game.world.RunStarts();
        game.world.FinishFrame();
        state.ResumeTiming();
    }
}
BENCHMARK(CopyTree)->Unit(benchmark::kMicrosecond);

void DestroyTree(benchmark::State& state) {
    Game game;
    for (auto _ : state) {
        state.PauseTiming();
        const auto tree = game.world.Copy(*game.source);
        // The starts of the new components run while the clock is stopped, so that they are not
        // counted as a cost of destroying.
        game.world.RunStarts();
        state.ResumeTiming();
        tree->DestroyNow();
        // Counted too, so that work left for the end of the frame is part of the price.
        game.world.FinishFrame();
    }
}
BENCHMARK(DestroyTree)->Unit(benchmark::kMicrosecond);

}  // namespace
