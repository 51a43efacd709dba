// The music of a machine, and how it steps back behind what is shown.
#include "SlotGame.h"

namespace Kd521 {
namespace {

// Plays the music of a machine in a running game and reads back its loudness and its remembered
// name. SlotMusic enters the machine in its constructor, so NORMAL is the current music when a
// test begins. Changes of volume need frames to take effect, hence a Wait before Loudness.
constexpr const char *NORMAL = "BGM_SLOT01", *FREE = "BGM_FREE_SPIN01", *BONUS = "BGM_BONUS01";

class SlotMusic : public SlotGame {
protected:
    SlotMusic() { Enter(); }

    void Wait(int frames) {
        for (; frames > 0; --frames) game_->Frame();
    }
    SlotSound& sound() { return *machine()->sound(); }
};

TEST_F(SlotMusic, StepsBackUnlessThePlayerHasSwitchedItOff) {
    constexpr int FADE = 12;
    sound().BGMSmall();
    Wait(FADE);
    EXPECT_EQ(Loudness(NORMAL), 40);
    sound().BGMBackup(0);
    Wait(2);
    EXPECT_EQ(Loudness(NORMAL), 100);

    Work::config()->set_isEnableBGM(false);
    sound().BGMClean();
    Wait(FADE);
    EXPECT_EQ(Loudness(NORMAL), 100);
}

TEST_F(SlotMusic, ThatStartsLaterIsAsLoudAsEver) {
    sound().BGMSmall();
    sound().PlayFreeSpinBGM(0);
    Wait(40);
    // The quieting was meant for the music before; it does not carry over to the next one.
    EXPECT_EQ(Loudness(FREE), 100);
    EXPECT_FALSE(Loudness(NORMAL));
}

TEST_F(SlotMusic, IsRememberedByTheMachine) {
    EXPECT_EQ(sound().curSlotBGM(), NORMAL);
    sound().PlayBonusBGM(0);
    EXPECT_EQ(sound().curSlotBGM(), NORMAL);
    sound().PlayFreeSpinBGM(0);
    EXPECT_EQ(sound().curSlotBGM(), FREE);
}

TEST_F(SlotMusic, OfABonusGameIsNotTheMachines) {
    sound().PlayBonusBGM(0);
    Wait(4);
    EXPECT_EQ(sound().curSlotBGM(), NORMAL);
    sound().SetVolume(0.5F, 0);
    Wait(2);
    // The halved volume must not reach the bonus music.
    EXPECT_EQ(Loudness(BONUS), 100);
}

}  // namespace
}  // namespace Kd521
