// Ways into scenes that are not as they should be: nobody stays behind the curtain.
#include "SlotGame.h"
#include "data/GameDataManager.h"
#include "data/player/WorkUserInfo.h"
#include "data/slot/SlotMachineDataManager.h"
#include "lobby/UICasinoLobby_Top.h"
#include "lobby/map/LobbyMapObjectReference.h"
#include "net/UIErrorWindow.h"

namespace Kd521 {
namespace {

// Each test spoils one thing on the way into a scene, such as a table, a part or a screen, and
// then waits until the change of scene has ended in a place where the player can go on.
class Entrance : public SlotGame {
protected:
    void ExpectBackInLobby(const std::string& slotID) {
        game_->retries = true;  // reads the message and leaves it
        Work::slotStageInfo()->StartFreePlayMode(slotID);
        Work::lobby()->ChangeGameSceneDirect(slotID, {});
        // The player is already in the lobby when this begins, so the condition below could hold
        // before the change has started. These frames give it time to begin.
        for (int i = 0; i < 90; ++i) game_->Frame();
        EXPECT_TRUE(Until([] {
            return SceneTransitionManager::IsLobbyScene() && !SceneTransitionManager::IsRun() &&
                   !UIErrorWindow::IsOpen();
        }));
    }
};

TEST_F(Entrance, ToAMachineThatCannotTurnLeadsBackAndTheOthersPlayOn) {
    // The table is changed before the game first reads it. The machine with no columns must then
    // be dropped from the parameters, while the others stay.
    device_.ChangeTable("slot/machine/slotParam_001", R"("column": 5)", R"("column": 0)");
    constexpr const char* LION = "SLOT_ROREVIRIZE_01";
    Enter(LION);
    Leave();
    ASSERT_FALSE(SlotMachineDataManager::GetAllSlotMachineParam().contains(DRAGON));
    ExpectBackInLobby(DRAGON);
    // Goes into the sound machine once more: the failed visit must not have left anything behind
    // that stops it.
    Enter(LION);
    Spin();
}

// The server knows it, the device does not.
TEST_F(Entrance, ToAMachineWithoutATableLeadsBack) {
    Start();
    // Emptied once the game is running, so that the machine is chosen normally and its parameters
    // are missing on the way in.
    SlotMachineDataManager::instance()->ClearAllDic();
    ExpectBackInLobby(DRAGON);
}

// Whoever leaves a machine before its symbols have been downloaded sees those of the next one.
TEST_F(Entrance, ToAMachineShowsItsOwnSymbols) {
    Enter();
    const auto symbols = Work::slot()->DefaultSymbolAtlas();
    const auto left = game_->game.world().Create("left");
    // Begins a download of another machine's symbols for an object that is destroyed at once, as
    // if its scene had been left.
    const auto download = Work::slot()->InitDefaultSymbolAtlasAsync(
        left, SlotMachineDataManager::GetSlotMachineParam("SLOT_ZIZORIV_01").basic());
    left->Destroy();
    // Without this wait the comparison would pass simply because the late symbols had not arrived
    // yet.
    ASSERT_TRUE(Until([&] { return download.done(); }));
    EXPECT_EQ(Work::slot()->DefaultSymbolAtlas(), symbols);
}

// Stands for some part of the lobby whose setup throws.
struct FaultyPart : UIPartsBase {
    void Init() override { throw StateError("a broken part"); }
};

TEST_F(Entrance, ToALobbyWithABrokenPartShowsTheOthers) {
    Enter();
    Ref<UICasinoLobby_Top> lobby;
    // Adds the broken part in the first frame in which the lobby's screen is found. Once lobby is
    // set, the callback does nothing more.
    eachFrame_ = [&] {
        const auto found = game_->game.world().FindComponents<UICasinoLobby_Top>();
        if (found.empty() || lobby) return;
        lobby = found.front();
        lobby->object().AddComponent<FaultyPart>();
    };
    Leave();
    ASSERT_TRUE(lobby) << "it is gone with its broken part";
    EXPECT_TRUE(Until([&] { return lobby->isComplete(); }));
}

// Its screen dies while the lobby waits for it.
TEST_F(Entrance, ToALobbyThatCannotBeSetUpLiftsTheCurtain) {
    Enter();
    Leave();
    eachFrame_ = [&] {
        for (const auto& screen : game_->game.world().FindComponents<UICasinoLobby_Top>()) {
            // Strikes between two moments: the screen has reported itself ready, but the lobby has
            // not yet finished setting it up.
            if (screen->isReady && !screen->isComplete()) screen->Destroy();
        }
    };
    Work::lobby()->ChangeLobbyType("NORMAL", LobbyType::QuestLobby);
    ASSERT_TRUE(
        Until([] { return SceneTransitionManager::GetNowSceneID() == SlotHandler::SceneID::LOBBY_QUEST; }));
    EXPECT_TRUE(Until([] { return !SceneTransitionManager::IsRun(); }));
}

// The server hears what was wrong, and where.
TEST_F(Entrance, ToAMapThatCannotBeBuiltShowsTheRestOfTheLobby) {
    // An empty list is readable, so the failure comes when the map is built from it.
    device_.SetTable("lobbyMap/normal/normalAreaData", "[]");
    Start();
    Work::lobby()->ChangeLobbyType("NORMAL", LobbyType::QuestLobby);
    const auto reports = [&] {
        return server_->game().Logs(
            static_cast<std::int32_t>(GameRequestCode::ID::SEND_CLIENT_EXCEPTION_LOG));
    };
    ASSERT_TRUE(Until([&] { return !reports().empty() && !SceneTransitionManager::IsRun(); }));
    EXPECT_THAT(reports().front(), testing::HasSubstr(R"("class":"Map_Top")"));
    // An empty trace would satisfy a check for the field alone, so the empty value is excluded.
    EXPECT_THAT(reports().front(), testing::Not(testing::HasSubstr(R"("stackTrace":"")")));
}

// Whoever comes back from the last challenge stands there, however wide the screen is.
TEST_F(Entrance, ToTheEndOfTheQuestShowsLandUpToTheEdge) {
    Enter();
    Leave();
    // One more than the number of stages means that the last one has been completed.
    server_->game().Set("stage", 1 + GameDataManager::GetParam(GameParamType::ID::NORMAL_LOBBY_STAGE_COUNT));
    // The line above changes the server's record; this brings it to the device without a new
    // login.
    Work::userInfo()->SetUserInfo(UserDataParam(server_->game().User()));
    Work::lobby()->SetLastPlayedStageID("EXP_0001", "X00003");
    Work::lobby()->ChangeLobbyType("NORMAL", LobbyType::QuestLobby);
    ASSERT_TRUE(Until([&] { return game_->Find("challengeStages") && !SceneTransitionManager::IsRun(); }));
    const auto map = game_->game.world().FindComponents<LobbyMapObjectReference>().front();
    // Looks for the right edge of the land: the largest x of a piece plus half its width. Pieces
    // at 0 and 1000 that are 1000 wide would end at 1500, and that must reach the right edge of
    // what the panel shows.
    float end = 0;
    for (const auto& piece : map->foreGroundColliders_)
        end = std::max(end, piece->object().position().x + map->wrapContent_->itemSize() / 2);
    EXPECT_GE(end, map->scrollPanel_->clipRegion().max().x);
}

}  // namespace
}  // namespace Kd521
