// What a window costs from the call that opens it until it has left the screen again, in a game that draws
// nothing: the goal is 2 ms.
#include <benchmark/benchmark.h>

#include "app/resource/FileListManager.h"
#include "app/resource/ResourceManager.h"
#include "engine/Game.h"
#include "engine/art/Display.h"
#include "engine/ui/UICamera.h"
#include "ui/window/BoardManager.h"
#include "ui/window/ControlManager.h"
#include "ui/window/UICommonWindow.h"

namespace Kd384varn {
namespace {

// Makes a manager on an object of its own without a parent.
template <class T>
void Add() {
    SafeCreateSceneObjectAndAddComponent<T>(nullptr, "Manager");
}

void OpenAndClose(benchmark::State& state) {
    const AssetRoots assets =
        std::vector<std::filesystem::path>{SOURCE_ROOT "/assets", SOURCE_ROOT "/tests/assets"};
    Game game(MakeHeadlessDevices({.assets = assets}), ScriptedDisplay(), assets, Game::Face::Headless);
    // The managers have to be there before the first window is loaded and opened through them.
    Add<FileListManager>();
    Add<ResourceManager>();
    Add<ControlManager>();
    Add<BoardManager>();
    game.templates().LoadScene("Scene/WindowMask");
    const ObjectRef root = game.world().Create("UI Root");
    root->AddComponent<UIRoot>();
    SafeCreateSceneObjectAndAddComponent<UICamera>(root, "Camera");
    // Loaded ahead and followed by five frames outside the loop, so that the first iteration does
    // not pay for it.
    ResourceManager::Load(BoardManager::GetLoadPath("Daily", true));
    for (int i = 0; i < 5; ++i) game.RunFrame();

    double frames = 0;
    for (auto _ : state) {
        const auto window = UICommonWindow::CreateUI("Daily");
        if (!window) return state.SkipWithError("the window does not open");
        // Three frames with the window open, then as many as it needs after Close until its
        // reference turns false. A window that never goes away would keep the second loop running.
        for (int i = 0; i < 3; ++i, ++frames) game.RunFrame();
        window->Close();
        for (; window; ++frames) game.RunFrame();
    }
    // Divided by the iterations: 80 frames in 10 passes show as 8.
    state.counters["frames"] = benchmark::Counter(frames, benchmark::Counter::kAvgIterations);
}
BENCHMARK(OpenAndClose)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Kd384varn
