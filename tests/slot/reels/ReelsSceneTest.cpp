// What the player sees is what the server has dealt.
#include "ReelsGame.h"

#include "engine/art/Atlas.h"
#include "engine/ui/Sprite.h"

namespace Kd521 {
namespace {

// Plays spins on a real machine and compares the grid that was dealt with the sprites found at the
// cells' places on the panel. PlayMany drives the spins, Compare walks the grid, and SpriteAt and
// SpriteOf give the two names to compare. machine_ has to be taken from the panel after Show and
// before Compare.
class ReelsScene : public ReelsGame {
protected:
    // The symbol that is seen in a cell: its name, or what is wrong there.
    std::string SpriteAt(std::int32_t column, std::int32_t row) {
        const Vec3 cell = stand_->spinResultHandler()->GetSymbolWorldPosition(row * columns() + column);
        std::string found;
        // Names of sprites in the same place are joined, so two symbols on top of each other
        // differ from the dealt name just as an empty cell does.
        for (const auto& sprite : stand_->panel()->object().GetComponentsInChildren<Sprite>()) {
            // Effects and frames can lie over a cell too, so only sprites from an atlas named
            // after this machine's slot count.
            const bool isSymbol =
                sprite->atlas() && sprite->atlas()->name().contains(machine_.basic().slotName());
            constexpr float NEAR = 0.5F / 480;
            // The distance is taken in x and y alone, so a symbol may lie at another depth.
            const Vec3 way = sprite->object().worldPosition() - cell;
            if (isSymbol && std::hypot(way.x, way.y) < NEAR) found += sprite->sprite();
        }
        return found;
    }

    std::int32_t columns() { return stand_->spinResultHandler()->curColumn(); }

    // Whether a grown wild covers the reel, which it does only in the middle.
    bool IsCovered(std::int32_t column) {
        return column == 2 && stand_->panel()->object().FindBelow("ExpandWild");
    }

    // Gives one line for each cell that differs and an empty text when the grid is shown, so a
    // failed comparison with "" prints the whole difference.
    std::string Compare(const SlotGrid& grid) {
        std::string differences;
        const SlotReelParam reel = machine_.reels().Get("DEFAULT");
        for (std::int32_t cell = 0; cell < std::ssize(grid); ++cell) {
            const std::int32_t column = cell % columns(), row = cell / columns();
            // Cells outside the reel's shape hold no symbol to compare, and a reel under a grown
            // wild shows the wild instead of its own symbols.
            if (reel.IsInvalidCell(cell) || IsCovered(column)) continue;
            const std::string seen = SpriteAt(column, row),
                              dealt = SpriteOf(grid[static_cast<std::size_t>(cell)]);
            if (seen != dealt)
                differences += fmt::format("{}/{}: {} instead of {}\n", column, row, seen, dealt);
        }
        return differences;
    }

    std::string SpriteOf(std::int32_t id) {
        for (auto [name, value] : machine_.symbols().extend()) {
            const auto symbol = machine_.symbols().extend().Get(name);
            if (symbol.id() == id) return symbol.sprite();
        }
        return "nothing";
    }

    // Plays a third of the spins normally, a third fast, and a third stopped by the player; frames take 5 to
    // 250 ms.
    void PlayMany(const std::string& slotID, std::int32_t spins) {
        Show(slotID);
        machine_ = stand_->panel()->param();
        Random random(7);
        std::int32_t reveals = 0, reaches = 0;
        for (std::int32_t i = 0; i < spins; ++i) {
            if (i % 3 == 1)
                stand_->SpinFast();
            else
                stand_->Spin();
            // Read right after the start of the spin. The two counts prove at the end that reveals
            // and reaches did occur, as otherwise the test could pass without having met one.
            reveals += stand_->isRevealing();
            reaches += stand_->spinResultHandler()->reachStartReelNum() >= 0;
            // Frames count from 0, so -1 means that the player does not stop this spin. If the
            // reels rest before the drawn frame comes, Stop is not called either.
            const std::int32_t stopsAt = i % 3 == 2 ? random.Range(0, 40) : -1;
            for (std::int32_t frame = 0; stand_->panel()->IsSpinning(); ++frame) {
                ASSERT_LT(frame, 2000) << "the reels never stop";
                if (frame == stopsAt) stand_->Stop();
                // About one frame in ten is drawn from the wide range, the others from 15 to 60
                // ms.
                Frame(random.Range(0, 10) == 0 ? random.Range(0.005F, 0.25F) : random.Range(0.015F, 0.06F));
            }
            ASSERT_EQ(Compare(stand_->grid()), "") << "spin " << i;
        }
        EXPECT_GT(reaches, 0);
        if (slotID != "SLOT_FAFNIR_01") EXPECT_GT(reveals, 0);
    }

    SlotMachineParam machine_{nullptr};
};

// Of the 400 spins 134 are normal, 133 fast and 133 open to a stop by the player. This machine is
// the one that need not reveal anything.
TEST_F(ReelsScene, ShowsWhatTheServerDealsOnAPlainMachine) {
    PlayMany("SLOT_FAFNIR_01", 400);
}
TEST_F(ReelsScene, ShowsWhatTheServerDealsAfterQuestions) {
    PlayMany("SLOT_ZIZORIV_01", 300);
}
TEST_F(ReelsScene, ShowsWhatTheServerDealsUnderFire) {
    PlayMany("SLOT_ROREVIRIZE_01", 300);
}

// They change while the effect of this machine covers them, which takes a second.
TEST_F(ReelsScene, OpensQuestionsUnderTheirEffect) {
    Show("SLOT_ZIZORIV_01");
    machine_ = stand_->panel()->param();
    // Spins until one has something to reveal, at most 100 times. The former spin must have ended
    // before the next one starts.
    for (std::int32_t spin = 0; spin < 100 && !stand_->isRevealing(); ++spin) {
        Until([&] { return !stand_->panel()->IsSpinning(); });
        stand_->SpinFast();
    }
    Until([&] { return stand_->panel()->state() == SlotPanelState::ID::SYMBOL_CHANGING; });
    // After 12 frames of the change the questions are still seen, and after 18 in all the result
    // is, which pins the moment of the swap between the two.
    for (int i = 0; i < 12; ++i) Frame();
    EXPECT_NE(Compare(stand_->grid()), "");
    for (int i = 0; i < 6; ++i) Frame();
    EXPECT_EQ(Compare(stand_->grid()), "");
}

}  // namespace
}  // namespace Kd521
