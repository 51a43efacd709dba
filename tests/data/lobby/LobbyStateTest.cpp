// Where in the lobby the player is, and the ways out of it.
#include "app/sound/SoundManager.h"
#include "data/SoundDataManager.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/lobby/WorkSlotLobby.h"
#include "data/puzzle/WorkStageEventPuzzleProgress.h"
#include "data/reward/WorkExchangePrize.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/sound/Sound.h"
#include "gift/InfoWindow_ShareGift.h"
#include "tests/ui/dialog/DialogTest.h"

namespace Kd521 {
namespace {

using SceneID = Rododivi_Name_Type::ID;
using testing::ElementsAre;
using testing::IsEmpty;

class LobbyState : public DialogTest {
protected:
    LobbyState() { Preload({"WaitForOrder"}); }

    // The scene that was last asked for. The tests look at this instead of waiting for the scene
    // to be built.
    static SceneID AskedFor() { return GlobalValueManager::instance()->GetSceneID(); }
    // The type goes into the JSON as a number, since that is how the server sends it. A gift with
    // an empty item is what the lobby counts as an error.
    static ReceivedGiftParam Gift(UserMessageSenderType::ID type, const char* sender, const char* item) {
        return ReceivedGiftParam(fmt::format(R"({{"senderType": {}, "sender": "{}", "itemID": "{}"}})",
                                             static_cast<int>(type), sender, item));
    }

    const Ref<WorkSceneLobby> lobby_ = Work::lobby();
};

TEST_F(LobbyState, LeadsFromMapToMap) {
    using enum LobbyType;
    // An empty ID and a missing one are not the same: the first leads to the main lobby, the
    // second to an event. An ID other than NORMAL is taken for an event as well.
    EXPECT_EQ(LobbyUtil::GetNextLobbyType(""), MainLobby);
    EXPECT_EQ(LobbyUtil::GetNextLobbyType("NORMAL"), QuestLobby);
    EXPECT_EQ(LobbyUtil::GetNextLobbyType("EVENT_0003"), EventLobby);
    EXPECT_EQ(LobbyUtil::GetNextLobbyType(std::nullopt), EventLobby);

    // Set before the first change of map. The rows for the event read false and those for NORMAL
    // read true again, so the mark stays with the map on which it was made.
    Work::slotLobby()->set_isClearStage(true);
    // Else the way to an event's map would wait for both.
    Work::exchangePrize()->InitUserExchangePrizeIfNeededAsync();
    Work::puzzleProgress()->UpdatePuzzleProgressAsync();
    ASSERT_TRUE(Until([] { return Work::puzzleProgress()->isInitPuzzle(); }));
    // The rows run in this order on one lobby, so each starts where the one before has led. All of
    // them pass the ID of the event, and the type decides: Unknown goes by the ID, while
    // QuestLobby and MainLobby drop it for NORMAL.
    const struct {
        LobbyType type;
        const char* map;
        LobbyType now;
        SceneID scene;
        bool isEvent;
    } rows[] = {
        {EventLobby, "EVENT_0003", EventLobby, SceneID::LOBBY_EVENT, true},
        {Unknown, "EVENT_0003", EventLobby, SceneID::LOBBY_EVENT, true},
        {QuestLobby, "NORMAL", QuestLobby, SceneID::LOBBY_QUEST, false},
        {MainLobby, "NORMAL", MainLobby, SceneID::LOBBY, false},
    };
    for (const auto& row : rows) {
        lobby_->ChangeLobbyType("EVENT_0003", row.type);
        EXPECT_EQ(lobby_->lobbyMapID(), row.map);
        EXPECT_EQ(lobby_->CurrentLobbyType(), row.now);
        EXPECT_EQ(AskedFor(), row.scene);
        EXPECT_EQ(lobby_->isEventMap(), row.isEvent);
        EXPECT_EQ(Work::slotLobby()->isClearStage(), !row.isEvent) << "each map has a mark of its own";
        EXPECT_FALSE(lobby_->isFirstLobby());
        // Time enough for a window to open if the change had to wait for something.
        Frames(15);
        EXPECT_FALSE(IsOpen("WaitForOrder"));
    }
    // Without a lobby to go by, the scene that was passed is still asked for.
    lobby_->ChangeLobby(nullptr, SceneID::LOBBY_QUEST);  // a lobby that no table knows
    EXPECT_EQ(AskedFor(), SceneID::LOBBY_QUEST);
}

TEST_F(LobbyState, KeepsItsMusicWhileTheMapStays) {
    tables["Sound/SoundParam"] =
        R"([{"name": "TUNE", "type": 0, "group": "BGM_USUALLY", "loop": true, "vol": 80,
                                      "filename": "BGM_MISSION_FAIL01.ogg"}])";
    Load<SoundDataManager>();
    Add<SoundManager>();
    // The test does not know under which number the manager plays the tune, so it tries the first
    // nine.
    const auto isHeard = [] {
        const auto& sound = *Game::current().devices().sound;
        for (std::int64_t number = 0; number < 9; ++number) {
            if (sound.IsPlaying(number)) return true;
        }
        return false;
    };
    SoundManager::Play("TUNE");
    ASSERT_TRUE(Until(isHeard));
    // The player is on this map already, so the tune must still be heard long after a fade would
    // be over.
    lobby_->ChangeLobbyType("NORMAL", LobbyType::MainLobby);
    Frames(60);
    EXPECT_TRUE(isHeard());
    // The map ID is the same, but the type of the lobby changes, and that ends the tune. The
    // checks stand on both sides of the end of the fade: after 27 frames it is still heard, after
    // 27 + 6 = 33 it is not.
    lobby_->ChangeLobbyType("NORMAL", LobbyType::QuestLobby);
    Frames(27);
    EXPECT_TRUE(isHeard()) << "it fades for a second";
    Frames(6);
    EXPECT_FALSE(isHeard());
}

// The way into a machine decides what the server is asked: nothing for a bonus game, SLOT_START
// for free play and STAGE_START for a mission. The mode has to be set before the scene is changed,
// since the change goes by it.
TEST_F(LobbyState, LeadsToMachinesAndBonusGames) {
    const auto& stage = Work::slotStageInfo();
    bool isSuccess = false;
    // The outcome is read right after the call with no frame between, so the callback has to run
    // before the call returns.
    lobby_->ChangeGameSceneDirect("BONUS_GAME_SLOT_FAFNIR_01", [&](bool outcome) { isSuccess = outcome; });
    EXPECT_TRUE(isSuccess);
    EXPECT_EQ(AskedFor(), SceneID::BONUS_GAME_SLOT_FAFNIR_01);
    Frames(5);
    EXPECT_THAT(Codes(), IsEmpty()) << "the machine has asked the server already";

    stage->StartFreePlayMode("SLOT_FAFNIR_01");
    lobby_->ChangeGameSceneDirect("SLOT_FAFNIR_01", {});
    Frames(5);
    // The missions count from 0, and the one at index 2 names the machine. The two before it are
    // empty.
    stage->StartMissionPlayMode(
        SlotStageParam(R"({"stageID": "S1", "missions": [{}, {}, {"slotID": "SLOT_FAFNIR_01"}]})"), "", "",
        2);
    lobby_->ChangeGameSceneDirect("SLOT_FAFNIR_01", {});
    Frames(5);
    // An ASSERT, because the next line reads the second call and must not run without it.
    ASSERT_THAT(Codes(), ElementsAre(GameRequestCode::ID::SLOT_START, GameRequestCode::ID::STAGE_START));
    EXPECT_EQ(calls[1].param.Get<std::string>("id"), "S1");
}

// While other windows were open, a later answer has told of no gifts any more.
TEST_F(LobbyState, HasNoWindowForGiftsThatAreGone) {
    lobby_->set_specialGifts({});
    // The window is made after the gifts are gone, and its first Update already has to end it.
    const Ref window = NewObject<InfoWindow_ShareGift>();
    window->Update();
    EXPECT_TRUE(window->isFinish());
}

// The gifts are sorted by the type of their sender into those to share and those of rankings. The
// USER gift belongs to neither.
TEST_F(LobbyState, SortsTheGiftsThatItAnnounces) {
    using enum UserMessageSenderType::ID;
    // Before the first list the answer is false, but after a list without a gift to share it is
    // true. Code that waits for gifts can tell the two apart by this.
    EXPECT_FALSE(lobby_->isOnlyErrorShareGift()) << "nothing is known yet";
    lobby_->set_specialGifts({Gift(GROUP_RANKING, "12", ""), Gift(GROUP_RANKING, "7", ""),
                              Gift(GROUP_RANKING_RESULT, "", ""), Gift(USER, "9", "")});
    EXPECT_TRUE(lobby_->isOnlyErrorShareGift()) << "there is none";
    // The ID is the sender of a GROUP_RANKING gift, read as a number. When no such gift is left,
    // it is -1.
    EXPECT_EQ(lobby_->GetRankingIDForResult(), 12);
    // Takes away both gifts of this type and leaves the ranking's result, which is why one
    // remains.
    lobby_->ClearSpecialGift(GROUP_RANKING);
    EXPECT_EQ(lobby_->rankingGifts().size(), 1U);
    EXPECT_EQ(lobby_->GetRankingIDForResult(), -1);

    // FEED and ADMIN are both to share, and the item of the second is enough for the group not to
    // be errors alone. The ranking gift has no item, so its own group is.
    lobby_->set_specialGifts({Gift(FEED, "", ""), Gift(ADMIN, "", "CHIP"), Gift(GROUP_RANKING, "1", "")});
    EXPECT_EQ(lobby_->shareGifts().size(), 2U);
    EXPECT_FALSE(lobby_->isOnlyErrorShareGift());
    EXPECT_TRUE(lobby_->isOnlyErrorRankingGift());
    // The count is kept between 0 and 999, so 1500 shows as 999 and -3 as 0.
    for (const auto& [count, shown] : {std::pair(1500, 999), std::pair(-3, 0), std::pair(5, 5)}) {
        lobby_->set_giftCount(count);
        EXPECT_EQ(lobby_->giftCount(), shown);
    }
}

}  // namespace
}  // namespace Kd521
