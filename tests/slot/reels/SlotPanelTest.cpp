// How the reels start, run and stop.
#include "PanelGame.h"
#include "data/slot/WorkSlot.h"

namespace Kd521 {
namespace {

constexpr double FRAME = Clock::FRAME_SECONDS;

// Drives a bare panel frame by frame and reads the states of the panel and its reels, the sounds
// and the log. Times come from the game's own clock, so they do not depend on how fast the test
// runs, but they are no finer than one frame.
class SlotPanelTest : public PanelGame {
protected:
    double Now() { return game_.world().clock().time(); }

    // The seconds from each reel's stop to the next one's.
    std::vector<double> StopIntervals(SlotPanel& panel) {
        std::vector<double> times(panel.reels().size());
        for (int frame = 0; panel.IsSpinning() && frame < 1000; ++frame) {
            Frame();
            for (std::size_t i = 0; i < times.size(); ++i) {
                if (times[i] == 0 && panel.reels()[i]->state() >= Reel::STOPPING) times[i] = Now();
            }
        }
        // Works in place from the front, so the next entry still holds its time when it is needed:
        // stops at 3.0, 3.4 and 5.4 become 0.4 and 2.0. The last entry has no follower and is
        // dropped.
        for (std::size_t i = 0; i + 1 < times.size(); ++i) times[i] = times[i + 1] - times[i];
        times.pop_back();
        return times;
    }
};

TEST_F(SlotPanelTest, StopsOneReelAfterAnother) {
    // The interval after reel i is 2 s from the reach's start up to its end: 1 to 3 slows those
    // after reels 1 and 2. With an end of -1, or one before the start, it stays slow to the last
    // reel, as it does when the panel waits afterwards. Equal start and end slow nothing.
    const struct {
        bool isFast;
        std::int32_t reachStart, reachEnd;
        bool waitsAfterwards;
        std::vector<double> intervals;
    } rows[] = {
        {false, -1, -1, false, {0.4, 0.4, 0.4, 0.4}}, {true, -1, -1, false, {0.2, 0.2, 0.2, 0.2}},
        {false, 1, 3, false, {0.4, 2, 2, 0.4}},       {true, 1, 3, false, {0.2, 2, 2, 0.2}},
        {false, 1, 3, true, {0.4, 2, 2, 2}},          {false, 1, -1, false, {0.4, 2, 2, 2}},
        {false, 2, 2, false, {0.4, 0.4, 0.4, 0.4}},   {false, 3, 1, false, {0.4, 0.4, 0.4, 2}},
    };
    const SlotMachineParam machine = MakeMachine(5, 3);
    for (const auto& row : rows) {
        const auto panel =
            Make<SlotPanel>(machine, [&](auto& made) { made.waitAfterBingo_ = row.waitsAfterwards; });
        panel->StartSpin(SlotGrid(15, 0), row.isFast, row.reachStart, row.reachEnd);
        const std::vector<double> intervals = StopIntervals(*panel);
        for (std::size_t i = 0; i < intervals.size(); ++i) {
            // A stop is only seen at the end of a frame, so an interval may be off by one frame;
            // the extra hundredth takes up rounding.
            EXPECT_NEAR(intervals[i], row.intervals[i], FRAME * 1.01)
                << "fast " << row.isFast << ", reach " << row.reachStart << " to " << row.reachEnd
                << ", reel " << i;
        }
        panel->object().DestroyNow();
    }
}

// However long the frames are, and however far the reels run over.
TEST_F(SlotPanelTest, ComesToRestWithASmallBounce) {
    const struct {
        float overRun;
        std::int32_t beyond;
    } rows[] = {{0.1F, 10}, {0.3F, 30}, {0.05F, 50}, {0.7F, 50}};
    Random random(3);
    for (const auto& row : rows) {
        const auto panel =
            Make<SlotPanel>(MakeMachine(1, 4), [&](auto& made) { made.overRun = row.overRun; });
        const SlotReel& reel = *panel->reels()[0];
        // The last length, 0.4 s, is longer than the whole bounce of 0.35 s, so one frame can skip
        // it altogether.
        for (const double seconds : {1.0 / 120, FRAME, 0.03, 0.07, 0.11, 0.13, 0.4}) {
            const SlotGrid grid = RandomGrid(4, random);
            panel->StartSpin(grid);
            float lowest = 0;
            double settles = 0;
            for (int frame = 0; panel->IsSpinning() && frame < 1000; ++frame) {
                Frame(seconds);
                // Only frames in which the reel is settling count for the duration and for the
                // lowest point.
                if (reel.state() != Reel::FIXING) continue;
                settles += seconds;
                for (const auto& symbol : reel.symbols())
                    lowest = std::min(lowest, symbol->localPosition().y);
            }
            const std::string what = fmt::format("over {}, frames of {} s", row.overRun, seconds);
            EXPECT_EQ(Shown(*panel), Names(*panel, grid)) << what;
            EXPECT_NEAR(settles, 0.35, 2 * seconds) << what;
            // Long frames can step over the lowest point, so the depth is checked with short ones
            // alone. An overrun of 0.3 has to reach -230, give or take 6.
            if (seconds <= FRAME) EXPECT_NEAR(lowest, -200 - row.beyond, row.beyond * 0.2F) << what;
        }
        panel->object().DestroyNow();
    }
}

TEST_F(SlotPanelTest, SoundsTheStops) {
    const auto panel = Make<SlotPanel>(MakeMachine(3, 1));
    for (const bool isForced : {false, true}) {
        // Throws away what was played before, so that only this spin's sounds are compared.
        Sounds();
        panel->StartSpin(SlotGrid{1, 0, 1});
        // The stop is asked for only when the reels are running, so the two sounds of the start
        // are heard in both rounds.
        Until([&] { return panel->state() == Panel::SPINING; });
        if (isForced) panel->StopSpin();
        Until([&] { return !panel->IsSpinning(); });
        std::vector<std::string> expected = {"SD_SPIN01",    "SD_SPIN02", "SE_STOP02",
                                             "SD_SCATTER01", "SE_STOP02", "SE_STOP02"};
        // A forced stop leaves out the scatter's sound but keeps one stop sound for each of the
        // three reels.
        if (isForced) std::erase(expected, "SD_SCATTER01");
        std::vector<std::string> heard;
        // Leaves the bare name of the clip, without folder and extension.
        for (const std::string& clip : Sounds()) heard.push_back(std::filesystem::path(clip).stem());
        EXPECT_EQ(heard, expected) << isForced;
    }
}

// Asks for the stop after 0, 3, 6 and up to 57 frames. The reach from 1 to 3 alone would hold the
// last reels back for 4 s, so resting within 1 s proves that it is cut short as well.
TEST_F(SlotPanelTest, StopsAtOnceWhenThePlayerWants) {
    const auto panel = Make<SlotPanel>(MakeMachine(5, 3));
    Random random(4);
    for (std::int32_t frame = 0; frame < 60; frame += 3) {
        const SlotGrid first = RandomGrid(15, random), other = RandomGrid(15, random);
        panel->StartSpin(first, false, 1, 3);
        for (std::int32_t i = 0; i < frame; ++i) Frame();
        // Even frame counts hand over another grid with the stop, but only while the reels have
        // not begun to stop; otherwise the first grid has to stand.
        const bool isOther = frame % 2 == 0 && panel->state() < Panel::STOPPING;
        if (isOther)
            panel->StopSpin(other);
        else
            panel->StopSpin();
        const double begin = Now();
        Until([&] { return !panel->IsSpinning(); });
        EXPECT_LT(Now() - begin, 1) << frame;
        EXPECT_EQ(Shown(*panel), Names(*panel, isOther ? other : first)) << frame;
    }
}

TEST_F(SlotPanelTest, BuildsUpTheReach) {
    const auto panel = Make<SlotPanel>(MakeMachine(5, 3));
    const ObjectRef light = game_.world().CreateTemplate("light");
    for (const auto& effect : panel->reachEffects) {
        effect->reachForm = light;
        effect->locator = &effect->object();
    }
    // Writes one sign for each reel, from the first on: '!' where the light hangs, '.' where it
    // does not.
    const auto marked = [&] {
        std::string reels;
        for (const auto& effect : panel->reachEffects)
            reels += effect->object().FindPath("Reach") ? '!' : '.';
        return reels;
    };
    std::string heard;
    const auto hears = [&](const std::string& sound) {
        // Gathers the clips of each call, because a sound may have been taken by an earlier call
        // than the one that looks for it.
        for (const std::string& clip : Sounds()) heard += clip;
        return heard.contains(sound);
    };

    panel->StartSpin(SlotGrid(15, 0), false, 1, 3);
    Until([&] { return panel->reels()[1]->state() == Reel::FIXING; });
    // The light comes one frame after reel 1 has begun to settle, and then over each reel that
    // still runs.
    EXPECT_EQ(marked(), ".....");
    Frame();
    EXPECT_EQ(marked(), "..!!!");
    EXPECT_TRUE(Until([&] { return hears("SD_REACH02"); }));
    Until([&] { return panel->reels()[2]->state() == Reel::FIXING; });
    // Reel 2 loses its light as soon as it settles itself, while the two after it keep theirs.
    EXPECT_EQ(marked(), "...!!");
    // The running sound SD_SPIN02 is also played when a spin starts. Emptying the text makes sure
    // that the one found below was not gathered before.
    heard.clear();
    Until([&] { return panel->reels()[3]->state() == Reel::FIXING; });
    // Reel 3 ends the reach, so one frame later the light over reel 4 goes too, although that reel
    // still has to stop.
    Frame();
    EXPECT_EQ(marked(), ".....");
    EXPECT_TRUE(Until([&] { return hears("SD_SPIN02"); }));

    // No more than a start of it when there is nothing to wait for.
    for (const auto& [start, end] : {std::pair(2, 2), std::pair(4, 1)}) {
        Until([&] { return !panel->IsSpinning(); });
        panel->StartSpin(SlotGrid(15, 0), true, start, end);
        for (int frame = 0; panel->IsSpinning() && frame < 1000; ++frame) {
            Frame();
            ASSERT_EQ(marked(), ".....");
        }
    }
}

TEST_F(SlotPanelTest, SpinsOnWithoutAResult) {
    const auto panel = Make<SlotPanel>(MakeMachine(3, 3));
    LogCatcher log;
    panel->StartSpin(std::nullopt);
    // Lets 45 s pass in the game. The panel must still be running then and have written its
    // complaint about the missing result just once.
    for (double passed = 0; passed < 45; passed += FRAME) Frame();
    EXPECT_EQ(panel->state(), Panel::SPINING);
    EXPECT_EQ(
        log.texts,
        (std::vector<std::string>{R"(client log SPINNING_REEL_LONG_TIME: {"cause":"停止シンボルなし"})"}));

    // The player's wish to stop is noted before there is a result. When the result comes, the
    // reels must act on it and rest within 1 s.
    panel->isClickedStop_ = true;
    const SlotGrid grid{1, 2, 3, 4, 5, 6, 7, 0, 1};
    panel->SetSpinResultInSpining(grid, -1, -1, false, {}, "", false);
    const double begin = Now();
    EXPECT_TRUE(Until([&] { return !panel->IsSpinning(); }));
    EXPECT_LT(Now() - begin, 1);
    EXPECT_EQ(Shown(*panel), Names(*panel, grid));
}

TEST_F(SlotPanelTest, ReportsAFaultOnceAndRestsUntilTheNextSpin) {
    const auto panel = Make<SlotPanel>(MakeMachine(3, 3));
    LogCatcher log;
    // Leaves the three reels with two effects, which is the fault that the panel runs into.
    panel->reachEffects.pop_back();
    for (int i = 0; i < 5; ++i) Frame();
    const auto reports =
        std::ranges::count_if(log.texts, [](const auto& text) { return text.contains("SlotPanel:"); });
    // Five frames have passed, so two lines mean that the fault was reported in one of them and
    // the panel then rested.
    EXPECT_EQ(reports, 2) << "the log's own line, and the controller's";

    // The first effect serves a second time to make the number right again. The next spin has to
    // run to its end as if nothing had happened.
    panel->reachEffects.push_back(panel->reachEffects.front());
    panel->StartSpin(SlotGrid(9, 0));
    EXPECT_TRUE(Until([&] { return !panel->IsSpinning(); }));
}

TEST_F(SlotPanelTest, ShowsAGridAtRest) {
    const auto panel = Make<SlotPanel>(MakeMachine(3, 3));
    const SlotGrid grid{0, 1, 2, 3, 4, 5, 6, 7, 8};
    panel->SetSymbols(grid);
    // Four symbols do not fill nine cells, so this grid must be refused as a whole and the one
    // before must stay.
    panel->SetSymbols(SlotGrid(4, 0));
    EXPECT_EQ(Shown(*panel), Names(*panel, grid));
    panel->StartSpin(SlotGrid(9, 0), true);
    Until([&] { return !panel->IsSpinning(); });
    // A grid can also be set after a spin, and it must replace the result on which the reels came
    // to rest.
    panel->SetSymbols(grid);
    EXPECT_EQ(Shown(*panel), Names(*panel, grid));
}

}  // namespace
}  // namespace Kd521
