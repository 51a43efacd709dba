// Free spins: what changes with them, and back.
#include "SlotGame.h"
#include "bonus/UIBigwin.h"

namespace Kd521 {
namespace {

// The number of free spins is reduced in the constructor, before a test begins, so a whole series
// can be dealt result by result and played to its end.
class FreeSpins : public SlotGame {
protected:
    FreeSpins() { MakeFreeSpinsFew(); }
};

TEST_F(FreeSpins, HaveMusicReelsAndChipsOfTheirOwn) {
    // The first result wins the free spins, and the four after it are played on reels of their
    // own. Their payouts make 100 + 250 + 0 + 149 = 499.
    Deal(R"([{"reels": [[1,8,9,1,11, 5,1,6,7,9, 4,5,6,7,8]]},
             {"reel": "FREE_SPIN", "reels": [[7,8,9,10,11, 5,6,7,8,9, 4,5,6,7,8]], "payout": 100},
             {"reel": "FREE_SPIN", "reels": [[1,8,9,1,11, 5,6,7,8,9, 4,5,6,7,8]], "payout": 250},
             {"reel": "FREE_SPIN", "reels": [[7,8,9,10,11, 5,6,7,8,9, 4,5,6,7,8]], "payout": 0},
             {"reel": "FREE_SPIN", "reels": [[7,8,9,10,11, 5,6,7,8,9, 4,5,6,7,8]], "payout": 149}])");
    Enter();
    const std::int64_t before = Work::chip()->GetChipInCurrentScene();
    std::set<std::int64_t> chips;
    std::set<std::string> reels;
    bool hadBigWin = false;
    eachFrame_ = [&] {
        // Looked for in each frame, also after the free spins, as the window could have closed
        // again by the end.
        hadBigWin = hadBigWin || Base_Varn::uiRoot()->FindBelow("BigWin");
        if (!machine()->IsInFreeSpinReel()) return;
        chips.insert(Work::chip()->GetChipInCurrentScene());
        reels.insert(machine()->slotPanel()->reelName());
    };
    // Drops the sounds heard so far, so that the list below belongs to this spin and what it wins.
    Sounds();
    game_->requests.clear();
    Spin();
    eachFrame_ = [] {};

    auto sounds = Sounds();
    // Counted before the next line removes the sounds that are not music.
    EXPECT_EQ(std::ranges::count(sounds, "SE_EXTEND01"), 1);
    std::erase_if(sounds, [](const auto& sound) { return !sound.starts_with("BGM"); });
    EXPECT_THAT(sounds, testing::ElementsAre("BGM_FREE_SPIN01", "BGM_SLOT01"));
    EXPECT_THAT(reels, testing::ElementsAre("FREE_SPIN"));
    EXPECT_EQ(machine()->slotPanel()->reelName(), "DEFAULT");
    // The set has a single value, so the chips stayed the same in each frame of the free spins:
    // the bet is gone and no win has been added.
    EXPECT_THAT(chips, testing::ElementsAre(before - 100)) << "the wins are added at the end";
    EXPECT_EQ(Work::chip()->GetChipInCurrentScene(), before - 100 + 499);
    EXPECT_FALSE(hadBigWin) << "the total is a chip short of one";
    EXPECT_EQ(std::ranges::count(game_->requests, "REGENERATE_SPIN_RESULTS"), 2);
}

// A window that closes gives the buttons back, but not before it is known what the spin has won.
TEST_F(FreeSpins, KeepTheBetThatHasWonThem) {
    Deal(R"([{"reels": [[1,8,9,1,11, 5,1,6,7,9, 4,5,6,7,8]]}])");
    Enter();
    std::set<std::string> states;  // in which the bet could be raised
    // Refreshes the buttons by hand in each frame, as a closing window would, and notes the states
    // in which this would let the player raise the bet.
    eachFrame_ = [&] {
        if (!machine() || machine()->machineState() == State::IDLE) return;
        Work::slot()->UpdateSlotButton();
        const auto raise =
            SafeGetComponentInChildren<Button>(game_->game.world().Find("bet"), "increase_button");
        const State state = machine()->machineState();
        // The comparison uses the order of the states: from MISSIOM_COMPLETE on, the bet may be
        // raised again.
        if (!raise->IsProhibited() && state < State::MISSIOM_COMPLETE)
            states.insert(SlotMachineState::ID_TO_NAME(state));
    };
    machine()->Spin();
    ASSERT_TRUE(Until([&] { return machine()->IsInFreeSpinReel(); }));
    // What follows in the free spins is not part of the question, and the callback refers to a set
    // of this test.
    eachFrame_ = [] {};
    EXPECT_THAT(states, testing::IsEmpty());
}

}  // namespace
}  // namespace Kd521
