// The list of all machines: what is locked can be opened early.
#include "SlotGame.h"
#include "data/lobby/RododiviDataManager.h"
#include "data/store/WorkGem.h"

namespace Kd521 {
namespace {

class MachineList : public SlotGame {};

TEST_F(MachineList, OpensAMachineForGems) {
    constexpr const char* LION = "SLOT_ROREVIRIZE_01";
    device_.ChangeTable("slot/machine/slotParam_001",
                        R"("slotShortName": "bdg01", "isEnterData": true, "stageNum": 0, "unlockGemCount": 0)",
                        R"("slotShortName": "bdg01", "isEnterData": true, "stageNum": 9, "unlockGemCount": 250,
                             "termID": "TERM_OPEN_TO_ALL")");
    Start();
    server_->game().Set("gems", 300);
    Start();
    EXPECT_FALSE(RododiviDataManager::IsOpen(LION, 0));
    Work::lobby()->BackToMainLobby();
    const auto isShown = [&](const char* name) {
        const ObjectRef object = game_->game.world().Find(name);
        return object && game_->game.screen().input().FindReach(*object).point;
    };
    for (const char* const button : {"slot_list", "unlock", "ok"}) {
        ASSERT_TRUE(Until([&] { return isShown(button); })) << button;
        game_->Tap(button);
    }
    ASSERT_TRUE(Until([&] { return RododiviDataManager::IsOpen(LION, 0); }));
    EXPECT_EQ(Work::gem()->TotalSubtractedBuffer(), 50);
    EXPECT_EQ(JsonConverter(server_->game().User()).Get<std::int64_t>("freeGem"), 50);
    Start();
    EXPECT_TRUE(RododiviDataManager::IsOpen(LION, 0)) << "for good";
}

}  // namespace
}  // namespace Kd521
