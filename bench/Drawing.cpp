// What drawing costs: copying textures on every frame, and making each of them once.
#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "engine/art/Atlas.h"
#include "engine/art/Display.h"
#include "engine/art/Text.h"

namespace {

using namespace engine;

TextStyle GoldStyle() {
    TextStyle style;
    style.top = Color::Rgb(0xFFF6C4);
    style.bottom = Color::Rgb(0xFFC23D);
    style.outline = 3;
    return style;
}

std::shared_ptr<const Text> Symbol() {
    TextStyle style;
    style.family = "Noto Color Emoji";
    style.bold = false;
    style.fontSize = 112;
    return LayOut("🍒", style);
}

// Twenty symbols on screen, their textures enlarged by `stretched` percent.
void DrawSymbols(benchmark::State& state) {
    const auto display = ScriptedDisplay();
    const auto symbol = Symbol();
    const float stretched = 1 + static_cast<float>(state.range(0)) / 100;
    for (auto _ : state) {
        for (int i = 0; i < 20; ++i) {
            Rect place = display->textures().Get(*symbol)[0].place.Moved({200 * (i % 5), 200 * (i / 5)});
            place.width *= stretched;
            place.height *= stretched;
            display->renderer().Draw(*display->textures().Get(*symbol)[0].texture, MakeQuad(place));
        }
        display->renderer().Present();
    }
}
BENCHMARK(DrawSymbols)->Arg(0)->Arg(10);

void MakeButton(benchmark::State& state) {
    const auto atlas = Atlas::Read(SOURCE_ROOT "/assets/Atlas/Common.svg");
    const auto button = atlas->Get("button_green", atlas->Find("button_green")->size);
    for (auto _ : state) benchmark::DoNotOptimize(button->Draw(1));
}
BENCHMARK(MakeButton);

void MakeLabel(benchmark::State& state) {
    const auto text = LayOut("Collect 30 bells", GoldStyle());
    for (auto _ : state) benchmark::DoNotOptimize(text->Draw(1));
}
BENCHMARK(MakeLabel);

void LayOutLabel(benchmark::State& state) {
    std::int64_t i = 0;
    for (auto _ : state) benchmark::DoNotOptimize(LayOut(fmt::format("Collect {} bells", ++i), GoldStyle()));
}
BENCHMARK(LayOutLabel);

// A number that is another one on every frame, laid out and drawn.
void CountUp(benchmark::State& state) {
    const auto display = ScriptedDisplay();
    std::int64_t chips = 1'000'000'000;
    for (auto _ : state) {
        const auto text = LayOut(std::to_string(chips += 12'345), GoldStyle());
        for (const Piece& piece : display->textures().Get(*text)) {
            display->renderer().Draw(*piece.texture, MakeQuad(piece.place.Moved({100, 100})));
        }
        display->renderer().Present();
    }
}
BENCHMARK(CountUp);

void MakeGlyph(benchmark::State& state) {
    const auto symbol = Symbol();
    for (auto _ : state) benchmark::DoNotOptimize(symbol->Draw(1));
}
BENCHMARK(MakeGlyph);

void MakeOutlinedGlyph(benchmark::State& state) {
    const auto text = LayOut("Win 🍒 🔔!", GoldStyle());
    for (auto _ : state) benchmark::DoNotOptimize(text->Draw(1));
}
BENCHMARK(MakeOutlinedGlyph);

}  // namespace
