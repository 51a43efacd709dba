// The chips above the machine.
#include <set>

#include "SlotGame.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "mission/UIHowToPlayWindow.h"

namespace Kd521 {
namespace {

// Reads the header as the player does, by the text of its labels, and so sees the steps in which
// an amount changes and not just the amount itself.
class Header : public SlotGame {
protected:
    std::string Chips() {
        return SafeGetComponentInChildren<Label>(game_->game.world().Find("chips"), "sum")->text();
    }
};

TEST_F(Header, TakesABetAtOnceAndCountsUpToAWin) {
    Deal(R"([{"reels": [[3, 3, 3, 3, 3, 5, 6, 7, 8, 9, 4, 5, 6, 7, 8]]}])");
    Enter();
    ASSERT_TRUE(Until([&] { return CanSpin(); }));
    EXPECT_EQ(Chips(), "1,000,000");
    machine()->Spin();
    game_->Frame();
    game_->Frame();
    EXPECT_EQ(Chips(), "999,900");
    std::set<std::string> seen;
    // The bet of 100 leaves 999,900, and a win of 10,500 makes 1,010,400. More than ten different
    // texts on the way show that the number counts up and does not jump.
    EXPECT_TRUE(Until([&] {
        seen.insert(Chips());
        return Chips() == "1,010,400";
    }));
    EXPECT_GT(seen.size(), 10U);
}

TEST_F(Header, HelpShowsTheSymbolsOfADownloadedMachine) {
    Enter("SLOT_ZIZORIV_01");
    UIHowToPlayWindow::CreateUIFromConfig({});
    ASSERT_TRUE(Until([&] { return game_->game.world().Find("HowToPlay").wasSet(); }));
    std::set<std::string> shown;
    for (const auto& sprite :
         SafeGetComponentsInChildren<Sprite>(game_->game.world().Find("HowToPlay"), true)) {
        // A sprite may have a name that its atlas does not know. Such sprites are left out, so a
        // name in the set stands for a picture that is there.
        if (sprite->info()) shown.insert(sprite->sprite());
    }
    EXPECT_TRUE(shown.contains("genie") && shown.contains("ten"));
}

}  // namespace
}  // namespace Kd521
