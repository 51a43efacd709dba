// The scene "Reels" in a game without a window: one machine on its stand, frames by hand.
#pragma once

#include <gtest/gtest.h>

#include "data/Work.h"
#include "data/slot/SlotMachineDataManager.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/Game.h"
#include "engine/art/Display.h"
#include "engine/sound/Sound.h"
#include "game/ReelStand.h"
#include "tests/engine/TemporaryFolder.h"
#include "tests/engine/TestWorld.h"

namespace Kd521 {

// Fixture for a game whose clock is set by hand: a test moves time on through Frame, or through
// Until, which runs Frame again and again until a condition holds.
class ReelsGame : public testing::Test {
protected:
    ReelsGame() {
        EXPECT_TRUE(game_.OpenScene("Reels"));
        stand_ = game_.world().FindComponent<game::ReelStand>();
        Frame();
    }

    // The panel need not exist right after the request, so frames run until it does. A failed
    // ASSERT leaves only this method, and the calling test runs on.
    void Show(const std::string& slotID) {
        stand_->ShowMachine(slotID);
        ASSERT_TRUE(Until([&] { return static_cast<bool>(stand_->panel()); }));
    }

    void Frame(double seconds = Clock::FRAME_SECONDS) {
        dynamic_cast<ManualClock&>(game_.world().clock()).SetFrameSeconds(seconds);
        game_.RunFrame();
    }
    // Gives up after 1000 frames and then asks once more, so a condition met by the last frame
    // still counts.
    bool Until(const std::function<bool()>& holds) {
        for (int i = 0; i < 1000 && !holds(); ++i) {
            game_.devices().http->WaitForAnswers(std::chrono::seconds(15));
            Frame();
        }
        return holds();
    }
    std::vector<std::string> Sounds() {
        return dynamic_cast<RecordedSound&>(*game_.devices().sound).TakePlayed();
    }

    static constexpr const char* ASSETS = SOURCE_ROOT "/assets";
    TemporaryFolder home_;
    // Members are built in the order of their declaration: roots_ needs the path of home_, and
    // game_ needs roots_.
    AssetRoots roots_{std::vector<std::filesystem::path>{ASSETS, SOURCE_ROOT "/tests/assets",
                                                         home_.path() / "RemoteAssets"}};
    Game game_{MakeHeadlessDevices({.assets = roots_, .seed = 1}), ScriptedDisplay(), roots_,
               Game::Face::Headless};
    Ref<game::ReelStand> stand_;
};

}  // namespace Kd521
