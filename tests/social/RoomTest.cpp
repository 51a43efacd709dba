// The room beside the reels: what the server tells of it, and what the player sees.
#include "data/GameDataManager.h"
#include "data/gift/RoomRequests.h"
#include "data/gift/WorkSlotWithOthers.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "gift/SlotSceneNotices.h"
#include "gift/UIInviteRoomSelectWindow.h"
#include "gift/UISlotWithOthersView.h"
#include "tests/ui/dialog/DialogTest.h"

namespace Kd521 {
namespace {

using enum GameRequestCode::ID;
using testing::ElementsAre;

// The player is "me" in every test. The parameters that enable the room are loaded first, and a
// machine is being played. Blocks from the server are fed in directly through Tell; only what the
// player sends goes through script and calls.
class Room : public DialogTest {
protected:
    Room() {
        tables["game/gameParam"] = R"([{"type": "ENABLE_SLOT_WITH_OTHERS", "value": 1},
                                       {"type": "ENABLE_SLOT_WITH_OTHERS_SEND_ROOM_INFO", "value": 1}])";
        Load<GameDataManager>();
        Work::userInfo()->SetUserInfo(UserDataParam(R"({"id": "me"})"));
        Work::slotStageInfo()->StartFreePlayMode("SLOT_FAFNIR_01");
    }

    static ObjectRef Show(const std::string& name) {
        return Game::current().templates().Create("Scene/Casino000/Prefab/Slot/Side/Others/" + name,
                                                  World::current().Find("UI Root").get());
    }
    // A block with these players, and news as pairs of key and fields.
    static void Tell(const char* room, std::initializer_list<const char*> players,
                     std::initializer_list<std::pair<const char*, const char*>> news = {}) {
        // Each player "x" is named "x Smith". The fields of the news are set between braces as
        // they are, so they must be valid JSON members, and empty fields give an empty object.
        // Without players the list is sent as empty, not left out.
        std::string users, infos;
        for (const char* const id : players)
            users += fmt::format(R"({}{{"searchID": "{}", "name": "{} Smith"}})", users.empty() ? "" : ",",
                                 id, id);
        for (const auto& [key, fields] : news)
            infos += fmt::format(R"({}"{}": {{{}}})", infos.empty() ? "" : ",", key, fields);
        Work::SlotWithOthers()->SetSlotWithOthersResponse(SlotWithOthersResponseParam(fmt::format(
            R"({{"roomID": "{}", "isJoined": true, "users": [{}], "infos": {{{}}}}})", room, users, infos)));
    }
    static constexpr const char* INVITATION = R"("type": "INVITE_ROOM", "name": "Zoë", "roomID": "r2")";
};

TEST_F(Room, NewsComeOnceAndOneAfterAnother) {
    const auto& room = *Work::SlotWithOthers();
    Tell("r1", {"me", "a"},
         {{"1", R"("type": "BIG_WIN", "searchID": "a")"},
          {"2", R"("type": "SEND_WINE", "searchID": "a", "wineSendList": ["x"])"},
          {"3", R"("type": "big_win")"},
          {"4", R"("type": "LEVEL_UP", "searchID": "a", "value": 7)"}});
    // Effects are spread out in time: the first starts at once, "3" follows after 1 to 4, and "4"
    // at least 1 after "3". The wine of "2" goes to a buffer of its own.
    const auto delay = [&](const char* key) { return room.UserEffectBuffers.Find(key)->delay(); };
    EXPECT_EQ(delay("1"), 0);
    EXPECT_GE(delay("3"), 1);
    EXPECT_LE(delay("3"), 4);
    EXPECT_GE(delay("4"), delay("3") + 1);
    // Types are matched with their case, so "big_win" is unknown. It is still kept, as NONE.
    EXPECT_EQ(room.UserEffectBuffers.Find("3")->type(), SlotWithOthersRoomInfoType::NONE);
    // The receivers are the players in the room, not the "x" that the news names.
    const auto receivers = room.SendWineBuffers.Find("2")->sendWineToList();
    EXPECT_THAT(std::vector<std::string>(receivers.begin(), receivers.end()), ElementsAre("me", "a"));

    int added = 0;
    Work::SlotWithOthers()->UserEffectBuffers.added().Subscribe([&](const auto&) { ++added; });
    // Key "1" is known already, so this is not news, although its type differs.
    Tell("r1", {}, {{"1", R"("type": "EPIC_WIN")"}});
    EXPECT_EQ(added, 0);
    EXPECT_EQ(room.CurrentPlayingUsers.size(), 2U) << "an empty list says nothing";
    // A list with somebody in it replaces the old one, so "a" leaves. The player stays even when
    // the server does not list them.
    Tell("r1", {"b"});
    EXPECT_TRUE(room.CurrentPlayingUsers.Contains("me"));
    EXPECT_FALSE(room.CurrentPlayingUsers.Contains("a"));

    // The whole text is compared, so fields that were not set must be missing and not null.
    // WIN_LEVEL::NONE still makes a BIG_WIN.
    EXPECT_EQ(SendRoomInfoRequestParam::CreateBigWinInfo(WIN_LEVEL::NONE, 5).ToJSON(),
              R"({"type":"BIG_WIN","value":5})");
    EXPECT_EQ(SendRoomInfoRequestParam::CreateInviteRoomInfo("a").ToJSON(),
              R"({"type":"INVITE_ROOM","searchID":"a"})");
}

TEST_F(Room, WhoeverAcceptsAnInvitationIsSoonSeenAgain) {
    // An accepted invitation is over when the room changes to r2, when the news says that it is
    // full, or when the server refuses. The same room without such news means going on waiting.
    const struct {
        const char* how;
        const char* answer;
        const char* room;
        const char* news;
        bool isOver;
    } rows[] = {
        {"moved", R"({"result": {}})", "r2", "", true},
        {"not yet", R"({"result": {}})", "r1", "", false},
        {"full", R"({"result": {}})", "r1", R"("type": "ROOM_FULL")", true},
        {"refused", R"({"error": {"code": 7, "reaction": 4}})", "r1", "", true},
    };
    const ObjectRef notices = Show("Notices");
    Frames(2);
    // Goes on across the rows, two keys for each and so 1 to 8, because news under a known key
    // would be ignored.
    int key = 0;
    for (const auto& row : rows) {
        script = [&](const auto&) { return row.answer; };
        Work::SlotWithOthers()->Init();
        Tell("r1", {"me", "a"});
        // The temporary string behind c_str() lives until Tell returns, and Tell copies the key
        // into its text.
        Tell("r1", {}, {{std::to_string(++key).c_str(), INVITATION}});
        ASSERT_TRUE(Until([&] { return world().Find("ok").wasSet(); })) << row.how;
        Frames(15);
        // Makes the acceptance the first call, whatever was sent before.
        calls.clear();
        Tap("ok");
        ASSERT_TRUE(Until([&] { return !calls.empty(); })) << row.how;
        EXPECT_EQ(calls[0].param.ToJSON(), R"({"roomID":"r2"})");
        Frames(30);
        Tell(row.room, {"me", "b"}, {{std::to_string(++key).c_str(), row.news}});
        EXPECT_EQ(Work::SlotWithOthers()->IsGroupJoin(), row.isOver) << row.how;
        // The invitation goes in every row, also in the one that still waits for the move.
        EXPECT_TRUE(Until([&] { return !world().Find("invitation"); }));
        Frames(3);
        // Compares with a std::string, as two char pointers would be compared by address.
        EXPECT_EQ(world().Find("full").wasSet(), row.how == std::string("full"));
        // Removed by hand, or the next row would find it and take it for its own.
        if (const auto full = world().Find("full")) full->Destroy();
    }
}

TEST_F(Room, NoticesComeOneAtATimeAndSilenceIsANo) {
    const ObjectRef notices = Show("Notices");
    Frames(2);
    // Two invitations arrive together and a wine notice is asked for as well, but the place holds
    // only one notice.
    Tell("r1", {"me"}, {{"1", INVITATION}, {"2", R"("type": "INVITE_ROOM", "name": "Tom", "roomID": "r3")"}});
    Work::SlotWithOthers()->DisplayBigWinNoticeIfNeeded();
    Frames(2);
    ASSERT_TRUE(world().Find("invitation"));
    EXPECT_EQ(world().Find("place")->childCount(), 1U);
    // Nobody taps while these frames pass. Both invitations lapse, no request goes out and no
    // change of room begins. The wine notice does not follow, as the player is alone.
    for (int i = 0; i < 24; ++i) Frame(1);
    EXPECT_EQ(world().Find("place")->childCount(), 0U) << "wine is for company";
    EXPECT_THAT(Codes(), ElementsAre());
    EXPECT_FALSE(Work::SlotWithOthers()->IsRoomChanging.value());
}

TEST_F(Room, PlacesFollowThePlayers) {
    const ObjectRef panel = Show("Room");
    const auto view = panel->GetComponent<UISlotWithOthersView>();
    Frames(2);
    // An empty place adds just its comma, so gaps can be seen in the text.
    const auto places = [&] {
        std::string ids;
        for (const auto& content : view->GetAllContents()) ids += content->GetUserSearchID() + ",";
        return ids;
    };
    Tell("r1", {"a", "me", "b", "c", "d", "e"});
    // The player comes first although the server lists "a" before them. There are five places, so
    // "e" gets none.
    EXPECT_EQ(places(), "me,a,b,c,d,");
    // The places of "b" and "d" fall empty and "c" does not move up. "e" is still there but is not
    // given a gap later; the newcomer "f" takes the first one.
    Tell("r1", {"me", "a", "c", "e"});
    EXPECT_EQ(places(), "me,a,,c,,") << "whoever found no place stays away";
    Tell("r1", {"me", "a", "c", "f"});
    EXPECT_EQ(places(), "me,a,f,c,,");

    // Wine comes one round after another; alone, nobody drinks, and it can be offered again.
    const auto hasWine = [&](const char* name) {
        return world().Find(name)->FindBelow("SpawnedWine").wasSet();
    };
    // The first sender is not in the room, the second is. By now the places hold me, a, f, c and
    // nobody, so other4 must stay without wine.
    Tell("r1", {},
         {{"1", R"("type": "SEND_WINE", "searchID": "gone")"},
          {"2", R"("type": "SEND_WINE", "searchID": "a")"}});
    ASSERT_TRUE(Until([&] { return hasWine("own") && hasWine("other1") && hasWine("other3"); }));
    EXPECT_FALSE(hasWine("other4"));
    Frames(200);
    Tell("r1", {"me"});
    Work::SlotWithOthers()->SendWinesFromMeToAllUsers();
    // Right after the sending the notice stays off. Three frames later the same call turns it on,
    // since there was nobody to drink.
    Work::SlotWithOthers()->DisplayBigWinNoticeIfNeeded();
    EXPECT_FALSE(Work::SlotWithOthers()->CanDisplaySendWineNotice.value());
    Frames(3);
    Work::SlotWithOthers()->DisplayBigWinNoticeIfNeeded();
    EXPECT_TRUE(Work::SlotWithOthers()->CanDisplaySendWineNotice.value());
}

TEST_F(Room, TheListOfGuestsNeverLeavesItsOverlay) {
    Preload({"WaitForOrder", "InviteRoomSelectWindow"});
    const ObjectRef panel = Show("Room");
    Tell("r1", {"me", "a"});
    Frames(20);
    Tap("unfold");
    Frames(15);
    script = [](const auto&) { return R"({"error": {"code": 7, "reaction": 4}})"; };
    Tap("invite");
    // The call has to be seen first: before the overlay opens it is not open either, and the next
    // wait would end too early.
    EXPECT_TRUE(Until([&] { return !calls.empty(); }));
    EXPECT_TRUE(Until([] { return !IsOpen("WaitForOrder"); }));
    EXPECT_FALSE(IsOpen("InviteRoomSelectWindow"));

    script = [](const auto&) { return R"({"result": {"users": [{"searchID": "b", "name": "Bo Li"}]}})"; };
    Frames(30);
    Tap("invite");
    ASSERT_TRUE(Until([] { return IsOpen("InviteRoomSelectWindow"); }));
    // The window can be open before its list has any rows, so the button is awaited separately.
    ASSERT_TRUE(Until([&] { return world().FindComponent<UIInviteRoomButton>().wasSet(); }));
    // Press finds things by name, so the button gets one of its own.
    world().FindComponent<UIInviteRoomButton>()->object().SetName("ask");
    Press("ask");
    // "b" was the only guest, so asking them empties the list and brings up the text for an empty
    // one.
    EXPECT_EQ(Work::SlotWithOthers()->InvitableCount(), 0);
    EXPECT_TRUE(world().Find("none"));
    EXPECT_EQ(calls.back().param.Get<std::string>("searchID"), "b");
}

}  // namespace
}  // namespace Kd521
