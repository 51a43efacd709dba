// The sounds of a machine.
#include "SlotGame.h"
#include "app/sound/SoundManager.h"

namespace Kd521 {
namespace {

// Checks which music a machine names as its current one: bonus music leaves the name alone, free
// spin music replaces it.
class Scene : public SlotGame {};

TEST_F(Scene, RemembersItsMusic) {
    Enter();
    SlotSound& sound = *machine()->sound();
    EXPECT_EQ(sound.curSlotBGM(), "BGM_SLOT01");
    sound.PlayBonusBGM(0);
    EXPECT_EQ(sound.curSlotBGM(), "BGM_SLOT01");
    sound.PlayFreeSpinBGM(0);
    EXPECT_EQ(sound.curSlotBGM(), "BGM_FREE_SPIN01");
}

}  // namespace
}  // namespace Kd521
