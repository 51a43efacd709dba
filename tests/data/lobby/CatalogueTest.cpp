// Which machines are open, and what the season changes.
#include "app/scene/GameSceneTransition.h"
#include "app/scene/SceneTransitionManager.h"
#include "data/event/ScheduleWork.h"
#include "data/lobby/LobbyDataManager.h"
#include "data/lobby/RododiviDataManager.h"
#include "data/lobby/RododiviEventManager.h"
#include "data/player/FlagDataManager.h"
#include "data/player/UserAccountWork.h"
#include "data/player/WorkFlag.h"
#include "data/player/WorkUserInfo.h"
#include "data/slot/SlotMachineDataManager.h"
#include "data/store/VIPDataManager.h"
#include "data/store/WorkExpVip.h"
#include "engine/sound/Sound.h"
#include "tests/data/DataTest.h"
#include "tests/data/TestGame.h"

namespace Kd521 {
namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::Not;

class Catalogue : public DataTest {
protected:
    // NOW has been open since the epoch and has no end. LATER starts so far ahead that it stays
    // closed whatever the clock says.
    Catalogue() { Schedule(R"({"NOW": [[0, 0]], "LATER": [[9999999999999, 0]]})"); }
    static void Schedule(const char* terms) { Work::schedule()->CreateSchedules(JsonConverter(terms)); }
};

// One reason is enough: a term that runs or is not set, enough cleared stages, the flag bought
// with gems, or the VIP rank. A machine that is open by its term while the stages fall short is
// for preview only, as FOR_NOW is with 11 of 12. A closed machine is no preview either. VIP has no
// stageNum, so even 1000 stages do not open it.
TEST_F(Catalogue, OpensMachinesForOneReasonOfFour) {
    tables = {{"slot/machine/slotParam_001", R"([
            {"slotID": "SLOT_FAFNIR_01", "basic": {"termID": "LATER", "stageNum": 12}},
            {"slotID": "ALWAYS", "basic": {"stageNum": 12}},
            {"slotID": "FOR_NOW", "basic": {"termID": "NOW", "stageNum": 12}},
            {"slotID": "VIP", "basic": {"termID": "LATER", "isVipSlot": true, "requireVipRank": 3}}])"},
              {"flag/userFlagParam", R"([{"name": "USER_FLAG_UNLOCK_WITH_GEM_SLOT_FAFNIR_01", "bit": 9}])"},
              {"player/vipRankTable", R"([{"rankName": "A", "exp": 0}, {"rankName": "B", "exp": 10},
                                    {"rankName": "C", "exp": 20}, {"rankName": "D", "exp": 30}])"}};
    Load<SlotMachineDataManager>();
    Load<FlagDataManager>();
    Load<VIPDataManager>();
    const struct {
        const char* slotID;
        std::int64_t stages;
        bool isOpen, isPreviewOnly;
    } rows[] = {
        {"SLOT_FAFNIR_01", 11, false, false},
        {"SLOT_FAFNIR_01", 12, true, false},
        {"ALWAYS", 0, true, true},
        {"FOR_NOW", 11, true, true},
        {"FOR_NOW", 12, true, false},
        {"VIP", 1000, false, false},
    };
    for (const auto& row : rows) {
        EXPECT_EQ(RododiviDataManager::IsOpen(row.slotID, row.stages), row.isOpen)
            << row.slotID << row.stages;
        EXPECT_EQ(RododiviDataManager::IsPreviewOnly(row.slotID, row.stages), row.isPreviewOnly)
            << row.slotID << row.stages;
    }
    // A machine that no table knows stays closed, however many stages are cleared.
    EXPECT_FALSE(RododiviDataManager::IsOpen(SlotMachineParam(nullptr), 1000));

    // The machine of the last visit counts cleared stages, too.
    Work::account()->set_lastPlayed("SLOT_FAFNIR_01");
    // The ID is kept but held back while the machine is closed. The check is made on reading, so
    // one more stage brings it back without storing it again.
    Work::userInfo()->SetStage(11);
    EXPECT_EQ(Work::account()->GetLastPlayedID(), "");
    Work::userInfo()->SetStage(12);
    EXPECT_EQ(Work::account()->GetLastPlayedID(), "SLOT_FAFNIR_01");

    // The flag is found by its name, which ends in the ID of the machine, so the name in the table
    // and the slotID have to match. It opens the machine with no stage cleared and with its term
    // still to come.
    Work::flag()->SetFlagOnlyClient(UserFlagID::ID::USER_FLAG_UNLOCK_WITH_GEM_SLOT_FAFNIR_01, true);
    EXPECT_TRUE(RododiviDataManager::IsOpen("SLOT_FAFNIR_01", 0));

    // Reads the ranks, so the VIP table has to be loaded before.
    ASSERT_TRUE(Work::expVip()->InitByData());
    // Ranks count from 0: A is 0, B is 1, C is 2 and D is 3. With 29 points the player is still C,
    // one short of the required 3, and 30 points make D.
    Work::expVip()->SetExp(29);
    EXPECT_FALSE(RododiviDataManager::IsOpen("VIP", 0));
    Work::expVip()->SetExp(30);
    EXPECT_TRUE(RododiviDataManager::IsOpen("VIP", 0));
}

TEST_F(Catalogue, DressesTheLobbyForTheFirstEventThatRuns) {
    // Asking before the tables are loaded gives an empty path rather than a failure.
    EXPECT_EQ(RododiviEventManager::GetPath("MUSIC"), "");
    // SUN comes first but its term has not begun, so SNOW is the event that runs. Of its two rows
    // for MUSIC the later one wins. LATE runs as well but stands behind SNOW, so its FLAGS are
    // passed over and the row for NONE serves instead. TREES has no row and gets an empty path.
    tables = {{"rododivi/eventPart", R"([
                  {"id": "1", "partName": "MUSIC", "eventName": "SNOW", "path": "old"},
                  {"id": "2", "partName": "MUSIC", "eventName": "SNOW", "path": "snow"},
                  {"id": "3", "partName": "MUSIC", "eventName": "NONE", "path": "usual"},
                  {"id": "4", "partName": "FLAGS", "eventName": "NONE", "path": "flags"},
                  {"id": "5", "partName": "FLAGS", "eventName": "LATE", "path": "late"}])"},
              {"rododivi/eventName", R"([{"id": "1", "eventName": "SUN", "termID": "LATER"},
                                         {"id": "2", "eventName": "SNOW", "termID": "NOW"},
                                         {"id": "3", "eventName": "LATE", "termID": "NOW"}])"}};
    Load<RododiviEventManager>();
    EXPECT_EQ(RododiviEventManager::GetPath("MUSIC"), "snow");
    EXPECT_EQ(RododiviEventManager::GetPath("FLAGS"), "flags");
    EXPECT_EQ(RododiviEventManager::GetPath("TREES"), "");
    EXPECT_TRUE(RododiviEventManager::IsValid("SNOW"));
    // The one is known but its term is still to come, the other is in no table.
    EXPECT_FALSE(RododiviEventManager::IsValid("SUN") || RododiviEventManager::IsValid("RAIN"));
    // The tables are not loaded again: the terms are looked up when a path is asked for, so moving
    // NOW into the future is enough to bring the usual music back.
    Schedule(R"({"NOW": [[9999999999999, 0]]})");
    EXPECT_EQ(RododiviEventManager::GetPath("MUSIC"), "usual");
}

TEST_F(Catalogue, KnowsOlderLobbiesAsAChainOfStages) {
    // A row without an objectID belongs to the group above it: FOX to A, LESSON to B. LOST comes
    // before a group is named and so has none, and no scene either. Within a group the machines
    // are sorted by index, which puts FOX (1) before LION (2). The index -1 marks the tutorial,
    // which is left out.
    tables = {
        {"lobby/LobbyObjectData", R"([{"gameID": "LOST"}, {"objectID": "A", "index": 2, "gameID": "LION"},
                  {"index": 1, "gameID": "FOX"}, {"objectID": "B", "index": 5, "gameID": "OWL"},
                  {"index": -1, "gameID": "LESSON"}])"},
        {"lobby/LobbyStageData", R"([
                  {"stageID": "1", "nextStageID": "2", "worldType": "NORMAL", "locCount": 11, "sceneName": "One", "objectID": "B"},
                  {"stageID": "2", "prevStageID": "1", "nextStageID": "3", "locCount": 6, "sceneName": "Two", "objectID": "A"},
                  {"stageID": "3", "prevStageID": "2", "scheduleID": "LATER", "sceneName": "Three"}])"}};
    Load<LobbyDataManager>();
    std::vector<std::string> machines;
    for (const char* const group : {"A", "B"}) {
        for (const auto& machine : LobbyDataManager::GetObjectListWithoutTutorial(group))
            machines.push_back(machine.gameID());
    }
    EXPECT_THAT(machines, testing::ElementsAre("FOX", "LION", "OWL"));
    // The stage of the world type NORMAL holds group B, and without the tutorial its first machine
    // is OWL.
    EXPECT_EQ(LobbyDataManager::GetFirstNormalObject().gameID(), "OWL");
    // The way goes from the machine to its group and from there to the stage that holds it: FOX,
    // A, "Two".
    EXPECT_EQ(LobbyDataManager::GetSceneName("FOX"), "Two");
    EXPECT_EQ(LobbyDataManager::GetSceneName("LOST"), "");
    // The place in the chain counts from 0 and takes in a stage whose term has not come.
    EXPECT_EQ(LobbyDataManager::GetNormalStageIndex("Three"), 2);
    // Level 10 is one short of the 11 of the first stage, and 11 reaches the second. Level 1000
    // would go further, but the third stage waits for LATER.
    for (const auto& [level, stage] : {std::pair(10, 0), {11, 1}, {1000, 1}})
        EXPECT_EQ(LobbyDataManager::CalcExistStageIdx(level), stage) << level;
}

// With the tables that players get; only the event's term has come already.
TEST(Season, IsHeardInTheLobby) {
    TestDevice device;
    // Has to be set before the server is made, since that takes its options from the device. The
    // server's address in turn has to be in the settings before the game is made.
    device.SetTable("rododivi/eventName", R"([{"id": "1", "eventName": "ANNIVERSARY", "termID": ""}])");
    server::GameServer server(ServerOptions(device));
    device.settings.UseServer(server.address());
    TestGame run(device);
    run.Start();
    GameSceneTransition::ReqNextScene(Rododivi_Name_Type::ID::TITLE, std::nullopt, true);
    // Being in the lobby is not enough: the transition has to be over, too.
    ASSERT_TRUE(
        run.Until([] { return SceneTransitionManager::IsLobbyScene() && !SceneTransitionManager::IsRun(); }));
    // Some frames more, so that the lobby's music has time to start.
    for (int i = 0; i < 30; ++i) run.Frame();
    // The cast is to a reference, so another kind of sound device would throw here instead of
    // giving null.
    const auto played = dynamic_cast<RecordedSound&>(*run.game.devices().sound).TakePlayed();
    EXPECT_THAT(played, Contains(HasSubstr("BGM_TITLE")));
    EXPECT_THAT(played, Not(Contains(HasSubstr("BGM_LOBBY"))));
}

}  // namespace
}  // namespace Kd521
