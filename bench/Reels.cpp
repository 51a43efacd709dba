// What a frame costs while the reels of a machine turn, with and without drawing it in software at 1280 x
// 960.
#include <benchmark/benchmark.h>

#include "engine/Game.h"
#include "engine/art/Display.h"
#include "game/ReelStand.h"
#include "tests/engine/TemporaryFolder.h"

namespace {

using namespace engine;

class Stand {
public:
    explicit Stand(const char* slotID) {
        game_.OpenScene("Reels");
        game_.RunFrame();
        stand_ = game_.world().FindComponent<game::ReelStand>();
        stand_->ShowMachine(slotID);
        while (!stand_->panel()) game_.RunFrame();
        // Each symbol is drawn once, when it is first seen.
        for (int i = 0; i < 600; ++i) {
            Frame();
            Draw();
        }
    }

    // Spins anew as soon as the reels rest.
    void Frame() {
        if (!stand_->panel()->IsSpinning()) stand_->SpinNormally();
        game_.RunFrame();
    }
    void Draw() { game_.screen().Draw(); }

private:
    TemporaryFolder home_;
    AssetRoots roots_{std::vector<std::filesystem::path>{SOURCE_ROOT "/assets", SOURCE_ROOT "/tests/assets",
                                                         home_.path() / "RemoteAssets"}};
    Game game_{MakeHeadlessDevices({.assets = roots_, .seed = 1}), ScriptedDisplay(), roots_,
               Game::Face::Headless};
    Ref<game::ReelStand> stand_;
};

void FrameOfSpinningReels(benchmark::State& state, const char* slotID) {
    Stand stand(slotID);
    for (auto _ : state) stand.Frame();
}
void FrameOfSpinningReelsDrawn(benchmark::State& state, const char* slotID) {
    Stand stand(slotID);
    for (auto _ : state) {
        stand.Frame();
        stand.Draw();
    }
}

#define MACHINE(id)                                                                  \
    BENCHMARK_CAPTURE(FrameOfSpinningReels, id, #id)->Unit(benchmark::kMicrosecond); \
    BENCHMARK_CAPTURE(FrameOfSpinningReelsDrawn, id, #id)->Unit(benchmark::kMicrosecond);

MACHINE(SLOT_FAFNIR_01)
MACHINE(SLOT_ZIZORIV_01)
MACHINE(SLOT_ROREVIRIZE_01)

}  // namespace
