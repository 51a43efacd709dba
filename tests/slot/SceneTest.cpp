// The place of a machine: its background and its sounds.
#include <fstream>

#include "SlotGame.h"
#include "app/sound/SoundManager.h"

namespace Kd521 {
namespace {

class Scene : public SlotGame {};

TEST_F(Scene, ChangesItsBackgroundForFreeSpins) {
    Enter();
    const auto place = machine()->bgHandler();
    EXPECT_EQ(place->normalBg()->name(), "bg_Fafnir01_Base");
    EXPECT_EQ(&place->normalBg()->top(), &place->object().top());
    place->CreateFreeSpinBackGroundAsync();
    EXPECT_FALSE(place->normalBg());
    EXPECT_EQ(place->freeSpinBg()->name(), "bg_Fafnir01_FreeSpin");
    place->CreateDefaultBackGroundAsync();
    EXPECT_TRUE(place->normalBg());
    EXPECT_FALSE(place->freeSpinBg());
}

// A name from a table can at most name nothing.
TEST_F(Scene, ShowsNothingForStrangeNames) {
    const std::string path = "slot/machine/slotParam_001";
    std::ifstream file(device_.tables / (path + ".json"));
    std::string table{std::istreambuf_iterator(file), {}};
    const std::string usual = R"("slotName": "Fafnir01")";
    ASSERT_TRUE(table.contains(usual));
    device_.SetTable(path, table.replace(table.find(usual), usual.size(), R"("slotName": "../../../../etc")"));
    Enter();
    EXPECT_FALSE(machine()->bgHandler()->normalBg());
}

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
