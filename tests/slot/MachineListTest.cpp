// The list of all machines: what is locked can be opened early.
#include "SlotGame.h"
#include "data/lobby/RododiviDataManager.h"
#include "data/store/WorkGem.h"

namespace Kd521 {
namespace {

// Follows one locked machine from the list to its purchase, on the device as well as on the
// server.
class MachineList : public SlotGame {};

TEST_F(MachineList, OpensAMachineForGems) {
    constexpr const char* LION = "SLOT_ROREVIRIZE_01";
    // Gives the machine a stage that a new player has not reached and a price of 250 gems, before
    // the first start reads the table.
    device_.ChangeTable(
        "slot/machine/slotParam_001",
        R"("slotShortName": "bdg01", "isEnterData": true, "stageNum": 0, "unlockGemCount": 0)",
        R"("slotShortName": "bdg01", "isEnterData": true, "stageNum": 9, "unlockGemCount": 250,
                             "termID": "TERM_OPEN_TO_ALL")");
    device_.SetParam("ENABLE_DISPLAY_SLOT_FIRST_PLAY_GUIDE", 1);  // what marks new machines
    Start();
    server_->game().Set("gems", 300);
    // The gems were given on the server; the second start brings them to the device.
    Start();
    EXPECT_FALSE(RododiviDataManager::IsOpen(LION, 0));
    Work::lobby()->BackToMainLobby();
    // The object must exist, be active and be within reach of a tap. A row that is covered or
    // scrolled away does not count.
    const auto isShown = [&](const std::string& path) {
        const ObjectRef object = game_->Find(path);
        return object && object->active() && game_->game.screen().input().FindReach(*object).point;
    };
    const std::string row = "LobbySlotsMenu/SLOT_ROREVIRIZE_01/";
    // Each tap brings up what the next one needs: the list, the button of the machine's row, and
    // the question whether to buy.
    for (const std::string& button : {std::string("slot_list"), row + "unlock", std::string("ok")}) {
        ASSERT_TRUE(Until([&] { return isShown(button); })) << button;
        if (button != "slot_list") EXPECT_FALSE(isShown(row + "New")) << "nobody can play it yet";
        for (int i = 0; i < 5; ++i) game_->Frame();  // a lobby that has just opened greets first
        game_->Tap(button);
    }
    ASSERT_TRUE(Until([&] { return RododiviDataManager::IsOpen(LION, 0); }));
    EXPECT_TRUE(Until([&] { return isShown(row + "play"); }));
    EXPECT_TRUE(game_->Find(row + "New")->active());
    // 300 - 250 = 50, first as the device counts it and then in the server's record.
    EXPECT_EQ(Work::gem()->TotalSubtractedBuffer(), 50);
    EXPECT_EQ(JsonConverter(server_->game().User()).Get<std::int64_t>("freeGem"), 50);
    // Starts once more, so that the answer has to come from what was stored and not from the
    // running game.
    Start();
    EXPECT_TRUE(RododiviDataManager::IsOpen(LION, 0)) << "for good";
}

}  // namespace
}  // namespace Kd521
