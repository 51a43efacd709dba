// What drawing costs: copying textures on every frame, and making each of them once.
#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "engine/art/Atlas.h"
#include "engine/art/Display.h"
#include "engine/art/Text.h"
#include "engine/art/TextureCache.h"

namespace {

using namespace engine;

TextStyle GoldStyle() {
    TextStyle style;
    style.top = Color::Rgb(0xFFF6C4);
    style.bottom = Color::Rgb(0xFFC23D);
    style.outline = 3;
    return style;
}

// A single cherry from the colour emoji font stands for a symbol on the reels.
std::shared_ptr<const Text> Symbol() {
    TextStyle style;
    style.family = "Noto Color Emoji";
    style.bold = false;
    style.fontSize = 112;
    return LayOut("🍒", style);
}

// Twenty symbols that move over a background, their textures `stretched` times as large, or turned.
void DrawSymbols(benchmark::State& state, float stretched, float turned) {
    const auto display = ScriptedDisplay();
    const auto symbol = Symbol();
    // Fetched before the loop, so that making the texture is not measured, only copying it. The
    // symbol's first piece is enough here.
    const Piece piece = display->textures().Get(*symbol)[0];
    float way = 0;
    for (auto _ : state) {
        display->renderer().Clear(BLACK);
        // Switches between 0 and 1, so that all symbols move by one unit and no frame equals the
        // one before.
        way = 1 - way;
        for (int i = 0; i < 20; ++i) {
            // Five columns and four rows, 200 apart: symbol 7 is in column 2 of row 1, at 400 and
            // 200.
            Rect place = piece.place.Moved(
                {way + 200.F * static_cast<float>(i % 5), 200.F * static_cast<float>(i / 5)});
            place.width *= stretched;
            place.height *= stretched;
            Quad quad = MakeQuad(place);
            // Lowers each corner in proportion to its x: at 0.01, one at x = 400 goes down by 4.
            // The upper and lower edges are then slanted, so the quad is no longer an upright
            // rectangle. With 0 nothing changes.
            for (Vertex& corner : quad) corner.position.y += turned * corner.position.x;
            display->renderer().Draw(*piece.texture, quad);
        }
        display->renderer().Present();
    }
}
BENCHMARK_CAPTURE(DrawSymbols, Copied, 1, 0);
BENCHMARK_CAPTURE(DrawSymbols, Stretched, 1.1F, 0);
BENCHMARK_CAPTURE(DrawSymbols, Turned, 1, 0.01F);

// --- pictures are drawn once, so what counts is the first time ---

void ReadSheetAndDrawButton(benchmark::State& state) {
    for (auto _ : state) {
        // Read anew in every round, so the time covers both reading the sheet and the first sprite
        // drawn from it.
        const auto atlas = Atlas::Read(SOURCE_ROOT "/assets/Atlas/Common.svg");
        benchmark::DoNotOptimize(atlas->Get("button_green", {300, 80})->Draw(1));
    }
}
BENCHMARK(ReadSheetAndDrawButton)->Unit(benchmark::kMicrosecond);

// Each sprite of a sheet from which something was drawn before.
void DrawSprites(benchmark::State& state) {
    const auto atlas = Atlas::Read(SOURCE_ROOT "/assets/Atlas/Common.svg");
    // Takes the cost of the sheet's first drawing out of the measurement.
    atlas->Get("button_green", {300, 80})->Draw(1);
    std::size_t next = 0;
    for (auto _ : state) {
        // Goes through the sheet in turn and starts over at its end, so the mean covers small and
        // large sprites alike. The sheet must not be empty.
        const SpriteInfo& sprite = atlas->sprites()[next++ % atlas->sprites().size()];
        benchmark::DoNotOptimize(atlas->Get(sprite.name, sprite.size)->Draw(1));
    }
}
BENCHMARK(DrawSprites)->Unit(benchmark::kMicrosecond);

// The rising number makes each text a new one, so no earlier result can be used again. The same
// holds for the next two benchmarks.
void DrawLabel(benchmark::State& state) {
    std::int64_t i = 0;
    for (auto _ : state)
        benchmark::DoNotOptimize(LayOut(fmt::format("Collect {} bells", ++i), GoldStyle())->Draw(1));
}
BENCHMARK(DrawLabel)->Unit(benchmark::kMicrosecond);

// As DrawLabel, but with emoji among the letters, which shows what mixed text costs.
void DrawLabelWithGlyphs(benchmark::State& state) {
    std::int64_t i = 0;
    for (auto _ : state)
        benchmark::DoNotOptimize(LayOut(fmt::format("Win {} 🍒 🔔!", ++i), GoldStyle())->Draw(1));
}
BENCHMARK(DrawLabelWithGlyphs)->Unit(benchmark::kMicrosecond);

// Without Draw: the difference from DrawLabel is the cost of the drawing itself.
void LayOutLabel(benchmark::State& state) {
    std::int64_t i = 0;
    for (auto _ : state) benchmark::DoNotOptimize(LayOut(fmt::format("Collect {} bells", ++i), GoldStyle()));
}
BENCHMARK(LayOutLabel);

// A number that changes on every frame, laid out and drawn.
void CountUp(benchmark::State& state) {
    const auto display = ScriptedDisplay();
    // Starts at ten digits and keeps them for some 729,000 frames, so the width of the text hardly
    // changes the result.
    std::int64_t chips = 1'000'000'000;
    for (auto _ : state) {
        display->renderer().Clear(BLACK);
        // Each frame has a new text, so the texture cache is asked for one that it has not seen.
        const auto text = LayOut(std::to_string(chips += 12'345), GoldStyle());
        for (const Piece& piece : display->textures().Get(*text)) {
            display->renderer().Draw(*piece.texture, MakeQuad(piece.place.Moved({100, 100})));
        }
        display->renderer().Present();
    }
}
BENCHMARK(CountUp);

}  // namespace
