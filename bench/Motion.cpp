// What everything that moves by itself costs in one frame.
#include <benchmark/benchmark.h>

#include "engine/FieldReader.h"
#include "engine/Game.h"
#include "engine/Templates.h"
#include "engine/art/Display.h"
#include "engine/motion/Animator.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Screen.h"
#include "engine/ui/UICamera.h"
#include "engine/ui/Widget.h"

namespace {

using namespace engine;

// A world and its clock, without a screen. The clock stands first because the world is built on
// it.
struct Game {
    ManualClock clock{Clock::UNIX_EPOCH_TICKS};
    World world{clock};
    Templates templates{std::filesystem::path(SOURCE_ROOT "/assets")};

    // One frame without drawing. Starts come before animations, so that a component added since
    // the last call is started before it is animated.
    void Move() {
        clock.BeginFrame();
        world.RunStarts();
        world.RunAnimations();
    }
};

// Buttons that wait for a finger.
void RestingAnimators(benchmark::State& state) {
    Game game;
    for (int i = 0; i < 100; ++i)
        game.world.Create("button")->AddComponent<Animator>()->SetController("Button");
    for (int i = 0; i < 3; ++i) game.Move();
    for (auto _ : state) game.Move();
}
BENCHMARK(RestingAnimators)->Unit(benchmark::kMicrosecond);

// Buttons that pulse all the time.
void PlayingAnimators(benchmark::State& state) {
    Game game;
    for (int i = 0; i < 100; ++i) {
        const auto animator = game.world.Create("button")->AddComponent<Animator>();
        animator->SetController("Button");
        // This is the one difference from RestingAnimators, so the gap between the two results is
        // what playing costs.
        animator->SetBool("shine", true);
    }
    for (int i = 0; i < 3; ++i) game.Move();
    for (auto _ : state) game.Move();
}
BENCHMARK(PlayingAnimators)->Unit(benchmark::kMicrosecond);

void Tweens(benchmark::State& state) {
    Game game;
    for (int i = 0; i < 100; ++i) {
        const auto object = game.world.Create("icon");
        object->AddComponent<Widget>();
        // A tween that came to its end would leave nothing to measure; going back and forth, it
        // lasts as long as the loop.
        StartTween<AlphaTween>(*object, 0, 1)->SetRepeat(TweenRepeat::PingPong);
    }
    for (auto _ : state) game.Move();
}
BENCHMARK(Tweens)->Unit(benchmark::kMicrosecond);

void Particles(benchmark::State& state) {
    Game game;
    const auto fountain = game.world.Create("fountain")->AddComponent<ParticleSystem>();
    fountain->SetRate(1000);
    while (fountain->count() < 900) game.Move();
    for (auto _ : state) game.Move();
    // Read after the timing, it tells how many particles there were in the last frame. The
    // fountain had at least 900 when the timing began.
    state.counters["particles"] = fountain->count();
}
BENCHMARK(Particles)->Unit(benchmark::kMicrosecond);

// 300 particles, each turned another way, which is what drawing in software is slowest at.
void TurnedParticlesDrawn(benchmark::State& state) {
    Game game;
    const auto display = ScriptedDisplay();
    Screen screen(*display);
    const auto source = game.world.CreateTemplate("fountain");
    const std::string
        file = "here",
        text = "{ glyph: ⭐, limit: 300, rate: 1000, spread: 360, size: [10, 40], turn: [0, 360] }";
    const TextNode fields = ParseTextTree(text, file);
    // An error in the fields skips the benchmark with its message, instead of timing a fountain
    // that is set up by half.
    FieldReader(fields, file, *source, *source)
        .Fill(*source->AddComponent<ParticleSystem>(),
              [&](const Error& error) { state.SkipWithError(error.what()); });
    const auto fountain = game.world.Copy(*source);
    // The copy hangs under no UIRoot, so it is given that scale by hand.
    fountain->SetScale(Vec3(UIRoot::SCALE));
    source->DestroyNow();
    // Particles get 30 frames to appear. After that the world stands still, and the timed loop
    // draws the same picture over and over.
    for (int i = 0; i < 30; ++i) game.Move();
    for (auto _ : state) screen.Draw();
}
BENCHMARK(TurnedParticlesDrawn)->Unit(benchmark::kMicrosecond);

}  // namespace
