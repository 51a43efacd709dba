// Machines that first show something else: whatever they reveal, the result stands there in the end.
#include <numeric>

#include "PanelGame.h"
#include "app/resource/ResourceManager.h"
#include "core/MathUtil.h"
#include "data/slot/DummyResultGenerator.h"
#include "slot/reels/SlotPanelMostCollectedSpriteChange.h"
#include "slot/reels/SlotPanelTorvaneNinja01.h"
#include "slot/reels/SlotPanelTorvanePirates01.h"
#include "slot/reels/SlotPanelViduZazador01.h"

namespace Kd521 {
namespace {

// Makes the inherited list public, so that UncoversWilds can fill it with locators of its own.
class Horses : public SlotPanelViduZazador01 {
public:
    using SlotPanelViduZazador01::smokeRunLocatorList_;
};

// Each test starts a spin that shows something else first, and Play takes two pictures of it: one
// when the reveal begins and one at rest. The second has to equal the dealt grid, while the first
// is held against what the machine shows in its place.
class RevealTest : public PanelGame {
protected:
    // What is seen when the reveal begins, and what after it.
    struct Seen {
        std::vector<std::string> before, after;
    };
    // The spin must have been started already. A panel that skips the reveal comes to rest without
    // reaching SYMBOL_CHANGE, so the wait ends there too, and both pictures then show the reels at
    // rest.
    Seen Play(SlotPanel& panel) {
        Until([&] { return panel.state() >= Panel::SYMBOL_CHANGE || !panel.IsSpinning(); });
        const auto before = Shown(panel);
        Until([&] { return !panel.IsSpinning(); });
        return {before, Shown(panel)};
    }
    static SlotGrid WithWilds(SlotGrid grid, const CellList& cells) {
        for (const std::int32_t cell : cells) grid[static_cast<std::size_t>(cell)] = WILD;
        return grid;
    }
    // The cells come back in ascending order.
    static CellList Draw(std::int32_t cells, std::int32_t count) {
        auto drawn = MathUtil::GetRandomNumbers(0, cells - 1, count, count + cells);
        std::ranges::sort(drawn);
        return drawn;
    }
};

// Every way in which cells of a column can vanish.
TEST_F(RevealTest, LetsTheResultFallIntoPlace) {
    Random random(5);
    std::int32_t patterns = 0;
    for (std::int32_t rows = 3; rows <= 6; ++rows) {
        constexpr std::int32_t COLUMNS = 9;
        const auto panel = Make<SlotPanelTorvaneNinja01>(MakeMachine(COLUMNS, rows));
        // A pattern is a number whose bit r says that row r vanishes: 5 is binary 101, so rows 0
        // and 2 go. The count moves on in the loop over the columns, which puts up to nine
        // patterns into one spin. Three rows need one spin for their 7 patterns, six rows need
        // seven for their 63.
        for (std::int32_t pattern = 1; pattern < 1 << rows;) {
            CellList vanishing;
            for (std::int32_t column = 0; column < COLUMNS && pattern < 1 << rows;
                 ++column, ++pattern, ++patterns) {
                for (std::int32_t row = 0; row < rows; ++row) {
                    if (pattern >> row & 1) vanishing.push_back(row * COLUMNS + column);
                }
            }
            // Cells were gathered column by column, while their numbers run row by row: patterns
            // 1, 2 and 3 in nine columns give 0, 10, 2, 11. The binary search below needs them in
            // order.
            std::ranges::sort(vanishing);
            const SlotGrid grid = RandomGrid(COLUMNS * rows, random);
            // The grid to show before the fall is worked out from the result and the cells that
            // vanish.
            const SlotGrid seen =
                DummyResultGeneratorTorvaneNinja01::GetDummyResultSymbolList(grid, vanishing, COLUMNS);
            panel->StartSpin(grid, true, -1, -1, true, vanishing, seen);
            const auto [before, after] = Play(*panel);
            ASSERT_EQ(after, Names(*panel, grid)) << rows << " rows, up to pattern " << pattern;
            for (std::size_t cell = 0; cell < seen.size(); ++cell) {
                const bool isFalse = std::ranges::binary_search(vanishing, static_cast<std::int32_t>(cell));
                // Only cells that do not vanish are compared with the first grid. Names takes a
                // whole grid, so a single cell is passed as a grid of one.
                if (!isFalse) ASSERT_EQ(before[cell], Names(*panel, {seen[cell]})[0]) << cell;
            }
        }
        panel->object().DestroyNow();
    }
    // The sum is 116: every pattern but the empty one was played, for each number of rows.
    EXPECT_EQ(patterns, 7 + 15 + 31 + 63);
}

TEST_F(RevealTest, OpensQuestions) {
    const auto panel = Make<SlotPanelMostCollectedSpriteChange>(MakeMachine(5, 4));
    Random random(6);
    for (std::int32_t count = 0; count < 20; ++count) {
        const CellList cells = Draw(20, count);
        SlotGrid grid = RandomGrid(20, random);
        // The cells to open share one symbol in the result, number 3, and the spin is given its
        // sprite name "s3" as well.
        for (const std::int32_t cell : cells) grid[static_cast<std::size_t>(cell)] = 3;
        // Counts 4, 9, 14 and 19 are spun without the reveal, and then the first picture must
        // already be the result.
        const bool isPlayed = count % 5 != 4;
        panel->StartSpin(grid, true, -1, -1, isPlayed, cells, "s3");
        const auto [before, after] = Play(*panel);
        auto expected = Names(*panel, grid);
        EXPECT_EQ(after, expected);
        // The questions are put into the expected names only after the picture at rest has been
        // compared with them.
        if (isPlayed) {
            for (const std::int32_t cell : cells) expected[static_cast<std::size_t>(cell)] = "eve01_question";
        }
        EXPECT_EQ(before, expected) << count;
    }
}

// Those that hide wilds under other symbols, each in its own way.
TEST_F(RevealTest, UncoversWilds) {
    const ObjectRef locator = Child("row", stand_->object());
    for (const char* name : {"wrs01_symbolchange", "wrs01_particle"}) {
        ResourceManager::Load(fmt::format("Scene/Casino2DViduZazador01/Prefab/Slot/{}.prefab", name));
    }
    for (int i = 0; i < 10; ++i) Frame();

    const auto horses = Make<Horses>(MakeMachine(5, 3, "ViduZazador01", "wrs01"));
    // One locator for each of the machine's three rows; the same object serves for all of them.
    horses->smokeRunLocatorList_ = std::vector{locator, locator, locator};
    const std::vector<Ref<SlotPanel>> panels = {Make<SlotPanel>(MakeMachine(5, 3)),
                                                Make<SlotPanelTorvanePirates01>(MakeMachine(5, 3)), horses};
    Random random(7);
    for (const auto& panel : panels) {
        // Ends at 14 of the 15 cells, so the whole grid is not drawn at once.
        for (std::int32_t count = 1; count < 15; ++count) {
            const CellList cells = Draw(15, count);
            const SlotGrid grid = WithWilds(RandomGrid(15, random), cells);
            panel->StartSpin(grid, true, -1, -1, true, cells);
            const auto [before, after] = Play(*panel);
            EXPECT_EQ(after, Names(*panel, grid)) << count;
            const auto isWild = [](const std::string& sprite) { return sprite.ends_with("_wild"); };
            EXPECT_EQ(std::ranges::count_if(before, isWild), 0) << count;
        }
    }
}

// A machine with nothing but wilds could look for another symbol for ever.
TEST_F(RevealTest, GivesUpWhereNoOtherSymbolIs) {
    // With the sprite of each symbol set to a wild there is nothing left to hide a wild under.
    SlotMachineParam machine = MakeMachine(3, 3);
    for (auto [name, value] : machine.symbols().extend())
        machine.symbols().extend().Get(name).set_sprite("t_wild");
    const auto panel = Make<SlotPanel>(machine);
    LogCatcher log;
    panel->StartSpin(SlotGrid(9, WILD), true, -1, -1, true, {0, 4, 8});
    EXPECT_TRUE(Until([&] { return !panel->IsSpinning(); }));
    // Three cells are to be hidden, yet the message is expected once for the spin, not once for
    // each cell.
    EXPECT_EQ(
        std::ranges::count_if(log.texts, [](const auto& text) { return text.contains("no symbol for"); }), 1);
}

}  // namespace
}  // namespace Kd521
