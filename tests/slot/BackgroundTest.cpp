// The pictures behind the reels: built in, downloaded, and of an event.
#include <fstream>

#include "SlotGame.h"
#include "data/event/WorkStageEvent.h"

namespace Kd521 {
namespace {

// The tests deal a grid, enter a machine and compare the name of the picture behind the reels
// before, during and after free spins. Reports adds what the client complained of to the server,
// so a silent failure and a reported one can be told apart.
class Background : public SlotGame {
protected:
    static constexpr const char* GENIE = "SLOT_ZIZORIV_01";  // is downloaded
    static constexpr const char* MACHINES = "slot/machine/slotParam_001";

    // The names of what is behind the reels, such as "bg_Fafnir01_Base".
    static std::string Shown(const SceneObject& place) {
        // The names are joined without a gap, so a picture left behind by a change shows up as a
        // doubled name, and no picture gives "".
        std::string names;
        for (std::size_t i = 0; i < place.childCount(); ++i) names += place.child(i)->name();
        return names;
    }
    std::string Shown() const { return Shown(machine()->bgHandler()->object()); }

    // An ASSERT here leaves only this helper; the test that called it goes on and fails at its
    // next check too.
    void SpinIntoFreeSpins() {
        machine()->Spin();
        ASSERT_TRUE(Until([&] { return machine()->freeSpinState() == FreeSpinState::ID::FREE; }));
    }
    // Free spins count as over once the machine would take another spin.
    void PlayFreeSpins() {
        ASSERT_TRUE(Until([&] { return CanSpin(); }, 20));
    }

    std::vector<std::string> Reports() {
        return server_->game().Logs(
            static_cast<std::int32_t>(GameRequestCode::ID::SEND_CLIENT_EXCEPTION_LOG));
    }

    // Begins with 1,8,1,9,1 like the grid dealt to DRAGON, and both lead into free spins. This one
    // has 20 symbols, a row of five more than the 15 there.
    static constexpr const char* FREE_SPINS =
        R"([{"reels": [[1,8,1,9,1, 5,6,7,8,9, 4,5,6,7,8, 11,10,9,8,7]]}])";
};

TEST_F(Background, ChangesWithFreeSpins) {
    const struct {
        const char* slotID;
        const char* grid;
        const char* name;
    } rows[] = {
        {DRAGON, R"([{"reels": [[1,8,1,9,1, 5,6,7,8,9, 4,5,6,7,8]]}])", "bg_Fafnir01"},
        {GENIE, FREE_SPINS, "bg_ZizoRiv01"},
    };
    for (const auto& row : rows) {
        Deal(row.grid);
        Enter(row.slotID);
        EXPECT_EQ(Shown(), row.name + std::string("_Base"));
        SpinIntoFreeSpins();
        EXPECT_EQ(Shown(), row.name + std::string("_FreeSpin"));
        PlayFreeSpins();
        EXPECT_EQ(Shown(), row.name + std::string("_Base"));
        Leave();
    }
    // A failed download would be reported, as the next test shows, so an empty list means that
    // both machines got their pictures.
    EXPECT_THAT(Reports(), testing::IsEmpty());
}

// A download that fails costs nothing but the change of the picture.
TEST_F(Background, StaysWhenTheNextOneCannotBeDownloaded) {
    // Only the picture for free spins is missing; the one for entering is still there.
    std::filesystem::remove(device_.assets / "SlotAssets/ZizoRiv01/Background/bg_ZizoRiv01_FreeSpin.yaml");
    Deal(FREE_SPINS);
    Enter(GENIE);
    SpinIntoFreeSpins();
    EXPECT_EQ(Shown(), "bg_ZizoRiv01_Base");
    PlayFreeSpins();
    EXPECT_EQ(Shown(), "bg_ZizoRiv01_Base");
    // Exactly one report: going back to the first picture after the free spins adds none.
    EXPECT_THAT(Reports(), testing::ElementsAre(testing::HasSubstr("bg_ZizoRiv01_FreeSpin")));
}

TEST_F(Background, IsPlainWhenTheFirstOneCannotBeDownloaded) {
    std::filesystem::remove(device_.assets / "SlotAssets/ZizoRiv01/Background/bg_ZizoRiv01_Base.yaml");
    Enter(GENIE);
    // Without a picture to keep, the common one steps in, and entering the machine still succeeds.
    EXPECT_EQ(Shown(), "bg_Common");
}

// Free spins are played on their own reels, even if the picture takes longer than the curtain.
TEST_F(Background, HoldsFreeSpinsUpUntilItHasCome) {
    Deal(FREE_SPINS);
    Enter(GENIE);
    RemoteContent::Service()->isLoading = true;  // something else that is large
    machine()->Spin();
    // While the service is busy the machine must stay in this state, with the old picture still
    // up.
    ASSERT_TRUE(Until([&] { return machine()->freeSpinState() == FreeSpinState::ID::WAIT_CONNECT; }));
    EXPECT_EQ(Shown(), "bg_ZizoRiv01_Base");
    // Has to be released before the next wait, or FREE would not be reached.
    RemoteContent::Service()->isLoading = false;
    ASSERT_TRUE(Until([&] { return machine()->freeSpinState() == FreeSpinState::ID::FREE; }));
    EXPECT_EQ(Shown(), "bg_ZizoRiv01_FreeSpin");
}

TEST_F(Background, OfAMachineThatCannotBeDownloadedLeadsBackToTheLobby) {
    Start();
    server_->game().Fail("ASSETS", "http500", 1);
    server_->game().Fail("SEND_CLIENT_EXCEPTION_LOG", "error");  // has a window of its own
    Work::slotStageInfo()->StartFreePlayMode(GENIE);
    Work::lobby()->ChangeGameSceneDirect(GENIE, {});
    // Kept off until the slot scene stands and ten more frames have passed, so that the way back
    // to the lobby starts only from there.
    game_->retries = false;
    ASSERT_TRUE(
        Until([] { return SceneTransitionManager::IsSlotScene() && !SceneTransitionManager::IsRun(); }));
    for (int i = 0; i < 10; ++i) game_->Frame();
    game_->retries = true;  // that one first, then the one that leads out
    ASSERT_TRUE(Until([] { return SceneTransitionManager::IsLobbyScene(); }));
    // The failure is lifted and the transition has to end before entering again. That the picture
    // then comes shows that the failed download isn't remembered.
    server_->game().Fail("ASSETS", "none");
    ASSERT_TRUE(Until([] { return !SceneTransitionManager::IsRun(); }));
    Enter(GENIE);
    EXPECT_EQ(Shown(), "bg_ZizoRiv01_Base");
}

TEST_F(Background, OfAMachineThatLacksAPartLeadsBackToTheLobby) {
    // The background itself is complete here; an effect of the machine is what is missing.
    std::filesystem::remove(device_.assets / "SlotAssets/ZizoRiv01/Effect/zzr01_symbolchange.yaml");
    Start();
    Work::slotStageInfo()->StartFreePlayMode(GENIE);
    Work::lobby()->ChangeGameSceneDirect(GENIE, {});
    // The game starts out from the lobby, so waiting for the lobby alone could pass before
    // anything has happened. The slot scene has to be seen first.
    ASSERT_TRUE(Until([] { return SceneTransitionManager::IsSlotScene(); }));
    ASSERT_TRUE(Until([] { return SceneTransitionManager::IsLobbyScene(); }));
    // This one and nothing else.
    EXPECT_THAT(Reports(), testing::ElementsAre(testing::HasSubstr("InvalidAssetKeyError")));
}

// Battle machines wear the look of the event.
TEST_F(Background, FollowsTheEvent) {
    device_.ChangeTable(MACHINES, R"("isBattleSlot": false)", R"("isBattleSlot": true)");
    // The event id ties the two together: this table gives "E" its theme, which is also the folder
    // of its pictures, and the list below makes "E" the current event with dates wide enough for
    // any clock.
    device_.SetTable("stageEvent/stageEventClientConfig", R"([{"eventID": "E", "theme": "Halloween"}])");
    const auto folder = device_.assets / "Halloween/Common/Slot/Background";
    std::filesystem::create_directories(folder);
    for (const char* const name : {"bg_Fafnir01_Base", "bg_Fafnir01_FreeSpin"}) {
        std::ofstream(folder / (std::string(name) + ".yaml")) << "components: [ Panel ]";
    }
    Start();
    Work::stageEvent()->SetCurrentStageEvent(CurrentStageEventResponceParam(
        R"({"eventList": [{"eventID": "E", "startDate": 0, "endDate": 9999999999999}]})"));
    Work::slotStageInfo()->StartFreePlayMode(DRAGON);
    // A handler without a machine, so the test can ask for each picture directly and wait for its
    // task.
    const auto place = SafeCreateSceneObjectAndAddComponent<BackGroundHandler>(nullptr, "Background");
    const auto show = [&](Task<void> change) {
        EXPECT_TRUE(Until([&] { return change.done(); }));
        return Shown(place->object());
    };
    EXPECT_EQ(show(place->CreateDefaultBackGroundAsync()), "bg_Fafnir01_Base");
    EXPECT_EQ(show(place->CreateFreeSpinBackGroundAsync()), "bg_Fafnir01_FreeSpin");
    // The pictures of the event have the same names as the usual ones, so the count is what tells
    // that they were loaded. It is 1 after two changes, as the first was let go when the second
    // came.
    EXPECT_EQ(RemoteContent::Service()->loadedCount(), 1U);
    // Only the last one that was asked for is shown.
    place->CreateDefaultBackGroundAsync();
    // The change just before is not waited for, so two run at once. If both were shown, the name
    // would read "bg_Fafnir01_Basebg_Fafnir01_FreeSpin".
    EXPECT_EQ(show(place->CreateFreeSpinBackGroundAsync()), "bg_Fafnir01_FreeSpin");

    place->object().Destroy();
    // A frame passes before the count is checked, so that the destroyed handler can give back its
    // picture.
    game_->Frame();
    EXPECT_EQ(RemoteContent::Service()->loadedCount(), 0U);
}

// A name from a table can at most name nothing.
TEST_F(Background, IsNoneForStrangeNames) {
    device_.ChangeTable(MACHINES, R"("slotName": "Fafnir01")", R"("slotName": "../../../../etc")");
    Enter();
    // Not even bg_Common is shown, unlike for a picture that is merely missing, and the machine
    // can still be entered.
    EXPECT_EQ(Shown(), "");
}

}  // namespace
}  // namespace Kd521
