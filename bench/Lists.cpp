// What a list of 5,000 rows costs: a frame in which it scrolls by a third of a row, filling it, and emptying
// it.
#include <benchmark/benchmark.h>

#include "engine/Game.h"
#include "engine/art/Display.h"
#include "engine/ui/Label.h"
#include "engine/ui/UICamera.h"
#include "ui/widget/lists/UISimpleScrollView.h"

namespace {

using namespace Kd521;

constexpr std::int32_t ROWS = 5000;

// Members are built in the order in which they stand: the game needs the assets, and the row is
// loaded through the game.
struct ListGame {
    const std::vector<std::filesystem::path> assets{SOURCE_ROOT "/assets", SOURCE_ROOT "/tests/assets"};
    Game game{MakeHeadlessDevices({.assets = assets}), ScriptedDisplay(), assets, Game::Face::Headless};
    Ref<UISimpleScrollView> list;
    ObjectRef row = game.templates().Load("WidgetGallery/Row");
    std::int32_t built = 0;

    ListGame() {
        const ObjectRef root = game.world().Create("UI Root");
        root->AddComponent<UIRoot>();
        SafeCreateSceneObjectAndAddComponent<UICamera>(root, "Camera");
        list = game.templates().Create("WidgetGallery/List", root.get())->GetComponent<UISimpleScrollView>();
    }

    // Hands the list the ids "1" to "5000" and a callback that puts a copy of the row into the
    // cell it is given. The callback holds this, so the ListGame must live as long as the list may
    // call it.
    void Fill() {
        std::vector<std::string> ids;
        for (std::int32_t i = 1; i <= ROWS; ++i) ids.push_back(std::to_string(i));
        list->AllocateGrid(ids, [this](const EventBase& event) {
            const auto cell = UISimpleScrollView::Location::ToLocation(event);
            const ObjectRef copy = game.world().Copy(*row, cell->location().get(), World::Placing::UiChild);
            SafeGetComponentInChildren<Label>(copy, "name")->SetText("Player " + cell->id);
            ++built;
        });
    }
};

// Up and down between two places, so that rows come and go.
void Scroll(benchmark::State& state, std::int32_t rows, bool draws) {
    ListGame game;
    game.Fill();
    for (int i = 0; i < 3; ++i) game.game.RunFrame();
    float way = 25;
    for (auto _ : state) {
        const float place = game.list->scrollView()->object().position().y;
        // A row takes 75, so 20 rows end at 1500: there another 25 would pass the end and way
        // becomes -25, and at 0 it turns back to 25. The place is read from the view each time,
        // not summed up here.
        if (place + way < 0 || place + way > static_cast<float>(rows) * 75) way = -way;
        game.list->scrollView()->MoveBy({0, way});
        game.list->scrollView()->UpdateBars();
        game.game.RunFrame();
        // Asked for in the runs without drawing too, so that they differ from the drawn one just
        // by Draw.
        benchmark::DoNotOptimize(game.game.screen().order().size());
        if (draws) game.game.screen().Draw();
    }
    // Includes the copies made while filling and in the three untimed frames.
    state.counters["built"] = game.built;
}
BENCHMARK_CAPTURE(Scroll, ThroughNewRows, ROWS - 6, false)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(Scroll, AmongKnownRows, 20, false)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(Scroll, AmongKnownRowsDrawn, 20, true)->Unit(benchmark::kMicrosecond);

void Rest(benchmark::State& state) {
    ListGame game;
    game.Fill();
    for (int i = 0; i < 3; ++i) game.game.RunFrame();
    for (auto _ : state) game.game.RunFrame();
}
BENCHMARK(Rest)->Unit(benchmark::kMicrosecond);

// The frame is part of the timing, so work that emptying leaves to it is counted. The same list is
// filled again in each round.
void FillAndEmpty(benchmark::State& state) {
    ListGame game;
    game.game.RunFrame();
    for (auto _ : state) {
        game.Fill();
        game.list->RemoveContents();
        game.game.RunFrame();
    }
}
BENCHMARK(FillAndEmpty)->Unit(benchmark::kMillisecond);

}  // namespace
