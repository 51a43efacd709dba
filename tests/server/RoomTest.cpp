// Players side by side at their machines, as the server brings them together.
#include "ServerTest.h"
#include "core/JsonList.h"
#include "server/Days.h"

using namespace PjSystem;
using server::MINUTE;

namespace {

// Lets several clients play at one machine and checks who shares a room, what news they hear of
// each other, and how invitations move them. Everything goes through Player::Update: it starts a
// play when there is none, reports spins and returns the room as the server tells it. Reports,
// invitations and blocks of one player are therefore seen in the next Update of another. Residents
// fill the rooms and act by the clock, so the tests move `now` to let them come, invite or win.
class RoomTest : public ServerTest {
protected:
    RoomTest() : ServerTest(1'767'380'400'000) {}  // 2026-01-02 19:00

    struct Player {
        TestClient client;
        std::string id = {};  // the public one
        std::string play = {};
        std::int32_t number = 0;
        std::vector<std::string> heard = {};  // the keys of all news

        // The room, after so many spins.
        JsonDictionary Update(std::int32_t spins = 0) {
            // Without a play the update starts one, which brings the player into a room. The
            // number begins again with each play and goes up with every report.
            if (play.empty()) {
                play = client.Ask(SLOT_START, R"({"id": "SLOT_FAFNIR_01"})").Get<std::string>("playID");
                number = 0;
            }
            const std::string param =
                fmt::format(R"({{"playID": "{}", "spins": {}, "number": {}}})", play, spins, ++number);
            const auto room = client.Ask(PLAY_UPDATE, param).Get<JsonDictionary>("slotWithOthers");
            for (const auto& [key, info] : room.Get<JsonDictionary>("infos")) {
                // The server may tell each piece of news once, and this holds in all tests: a key
                // that was heard before fails the update, even in another room.
                EXPECT_EQ(std::ranges::count(heard, key), 0) << "twice: " << key;
                heard.push_back(key);
            }
            return room;
        }
        void Leave() {
            client.Ask(PLAY_END, fmt::format(R"({{"playID": "{}"}})", play));
            // Forgetting the play makes the next Update start a new one, and with it look for a
            // room again.
            play.clear();
        }
        void Report(const std::string& type, std::int64_t value = 1) {
            client.Ask(SEND_ROOM_INFO, fmt::format(R"({{"type": "{}", "value": {}}})", type, value));
        }
        void Invite(const std::string& guest) {
            client.Ask(SEND_ROOM_INFO, fmt::format(R"({{"type": "INVITE_ROOM", "searchID": "{}"}})", guest));
        }
    };

    Player NewPlayer() {
        Player player{TestClient(settings, server.address())};
        player.client.Login();
        player.id = player.client.Ask(GET_MY_DATA).Get<std::string>("id");
        return player;
    }
    static void Ask(Player& player, const Player& other) {
        player.client.Ask(SEND_FRIEND_REQUEST, R"({"searchID": ")" + other.id + R"("})");
    }
    // A request answered by a request in the other direction makes two players friends; a single
    // one does not.
    static void Befriend(Player& one, Player& other) {
        Ask(one, other);
        Ask(other, one);
    }
    static std::vector<std::string> Ids(const JsonDictionary& record) {
        std::vector<std::string> ids;
        for (const auto user : record.Get<JsonList<JsonDictionary>>("users"))
            ids.push_back(user.Get<std::string>("searchID"));
        return ids;
    }
    static bool Has(const JsonDictionary& record, const std::string& id) {
        return std::ranges::count(Ids(record), id) > 0;
    }
    static std::string Name(const JsonDictionary& room) { return room.Get<std::string>("roomID"); }
    // The first news of that type; empty without any.
    static JsonDictionary Find(const JsonDictionary& room, const std::string& type) {
        const auto infos = room.Get<JsonDictionary>("infos");
        for (const auto& [key, info] : infos) {
            const auto record = infos.Get<JsonDictionary>(JsonKey(key));
            if (record.Get<std::string>("type") == type) return record;
        }
        return {};
    }
    static std::string Of(const std::string& room) { return R"({"roomID": ")" + room + R"("})"; }
};

TEST_F(RoomTest, BringsPlayersAndResidentsTogether) {
    Player ann = NewPlayer(), ben = NewPlayer();
    // Both spins have a payout of 2000, twenty times the bet, and the second also brings a bonus
    // game.
    const std::string spin = R"({"payout": 2000, "reels": [[3,4,5,6,7,8,9,10,11,3,4,5,6,7,8]], "counters": )";
    server.game().DealSpins("[" + spin + "{}}," + spin + R"({"BONUS": 3}, "bonus": ["NORMAL04"]}])");
    const JsonDictionary first = ann.Update();
    EXPECT_TRUE(first.Get<bool>("isJoined"));
    EXPECT_TRUE(Has(first, ann.id));
    EXPECT_GE(Ids(first).size(), 3U);
    EXPECT_LE(Ids(first).size(), 5U);
    for (const auto user : first.Get<JsonList<JsonDictionary>>("users")) {
        const std::string id = user.Get<std::string>("searchID");
        const auto profile = ann.client.Ask(GET_USER_PROFILE_DATA, R"({"searchID": ")" + id + R"("})");
        EXPECT_EQ(user.Get<std::int64_t>("stageProgress"), profile.Get<std::int64_t>("stageNum")) << id;
    }

    // What the server has counted is told, once, to the others, whatever the client says it was.
    EXPECT_EQ(Name(ben.Update()), Name(first)) << "players meet";
    // The report comes ahead of the spin that it speaks of, so it waits. When the spin is counted,
    // the others hear of it with the kind and value the server has found: MEGA_WIN, and not the
    // thousand million claimed here.
    ann.Report("BIG_WIN", 1'000'000'000);
    EXPECT_TRUE(Find(ben.Update(), "BIG_WIN").isEmpty()) << "not counted yet";
    now += 1;
    EXPECT_TRUE(Find(ann.Update(1), "MEGA_WIN").isEmpty()) << "that is no news to herself";
    const JsonDictionary win = Find(ben.Update(), "MEGA_WIN");
    EXPECT_EQ(win.Get<std::string>("searchID"), ann.id);
    EXPECT_GT(win.Get<std::int64_t>("value"), 0);
    EXPECT_LT(win.Get<std::int64_t>("value"), 1'000'000'000);
    // This time the spin comes first and the report later. News needs both, in either order.
    ann.Update(1);
    EXPECT_TRUE(Find(ben.Update(), "MEGA_WIN").isEmpty()) << "not reported yet";
    ann.Report("LEVEL_UP", 99);
    ann.Report("BIG_WIN");
    ann.Report("SEND_WINE");
    const JsonDictionary later = ben.Update();
    EXPECT_EQ(Find(later, "MEGA_WIN").Get<std::int64_t>("value"), win.Get<std::int64_t>("value"));
    EXPECT_EQ(Find(later, "SEND_WINE").Get<std::string>("searchID"), ann.id);
    // The level, too, is the server's own and not the 99 that was reported.
    EXPECT_NE(Find(later, "LEVEL_UP").Get<std::int64_t>("value"), 99);

    // A second glass at once is passed over without a refusal, and ten seconds later one is told
    // again.
    ann.Report("SEND_WINE");
    EXPECT_TRUE(Find(ben.Update(), "SEND_WINE").isEmpty()) << "one glass after another";
    now += 10'000;
    ann.Report("SEND_WINE");
    EXPECT_FALSE(Find(ben.Update(), "SEND_WINE").isEmpty());

    ann.Leave();
    EXPECT_FALSE(Has(ben.Update(), ann.id));
}

TEST_F(RoomTest, MovesWhoeverAcceptsAnInvitation) {
    Player ann = NewPlayer(), ben = NewPlayer();
    const std::string home = Name(ann.Update());
    EXPECT_EQ(ann.client.Refusal(ACCEPT_INVITE_ROOM, Of("r0099")), ErrorCode::InvalidRequest)
        << "nobody has invited her there";

    // A room is full with five.
    for (int i = 0; i < 4 && Ids(ann.Update()).size() < 5; ++i) {
        // The first of those who are free is invited, and six seconds are enough for a resident to
        // arrive. At least three are in the room from the beginning, so four rounds are more than
        // it takes to reach five.
        const auto free = Ids(ann.client.Ask(GET_INVITABLE_FRIENDS));
        ASSERT_FALSE(free.empty());
        EXPECT_FALSE(Has(ann.Update(), free[0]));
        ann.Invite(free[0]);
        now += 6'000;
        EXPECT_TRUE(Has(ann.Update(), free[0])) << "residents follow";
    }
    EXPECT_NE(Name(ben.Update()), home);
    Befriend(ann, ben);
    ann.Invite(ben.id);
    const JsonDictionary invitation = Find(ben.Update(), "INVITE_ROOM");
    EXPECT_EQ(invitation.Get<std::string>("roomID"), home);
    EXPECT_FALSE(invitation.Get<std::string>("name").empty());
    // The request itself is accepted although the room is full. That there is no place shows in
    // the next update: he stays where he is and is told so, once.
    ben.client.Ask(ACCEPT_INVITE_ROOM, Of(home));
    const JsonDictionary stayed = ben.Update();
    EXPECT_NE(Name(stayed), home);
    EXPECT_FALSE(Find(stayed, "ROOM_FULL").isEmpty());
    EXPECT_TRUE(Find(ben.Update(), "ROOM_FULL").isEmpty());

    // Residents invite, too: first into a room with places, then into one that is full by the time.
    const auto waitForInvitation = [&] {
        now += 4 * MINUTE;
        return Find(ben.Update(), "INVITE_ROOM").Get<std::string>("roomID");
    };
    const std::string other = waitForInvitation();
    ASSERT_FALSE(other.empty());
    ben.client.Ask(ACCEPT_INVITE_ROOM, Of(other));
    // Sent twice on purpose, as a client may repeat a request: the second must neither fail nor
    // move him elsewhere.
    ben.client.Ask(ACCEPT_INVITE_ROOM, Of(other));
    EXPECT_EQ(Name(ben.Update()), other);
    ben.client.Ask(ACCEPT_INVITE_ROOM, Of(other));
    EXPECT_EQ(Name(ben.Update()), other) << "said again, it changes nothing";
    // Waiting four minutes more brings an invitation into another room, which has no place left
    // when he accepts. So he stays in the one he has.
    ben.client.Ask(ACCEPT_INVITE_ROOM, Of(waitForInvitation()));
    const JsonDictionary last = ben.Update();
    EXPECT_EQ(Name(last), other);
    EXPECT_FALSE(Find(last, "ROOM_FULL").isEmpty());
}

TEST_F(RoomTest, LetsTwoMeetWhoInviteEachOther) {
    Player ann = NewPlayer(), ben = NewPlayer();
    const std::string home = Name(ann.Update());
    for (int i = 0; i < 4; ++i) {  // until ben finds no place there
        const auto free = Ids(ann.client.Ask(GET_INVITABLE_FRIENDS));
        if (Ids(ann.Update()).size() == 5 || free.empty()) break;
        ann.Invite(free[0]);
        now += 6'000;
    }
    // Ann needs a place in Ben's room later on, so he leaves full rooms and tries again a minute
    // later until he finds one with fewer than five.
    while (Ids(ben.Update()).size() == 5) {  // how many are there is a matter of the minute
        ben.Leave();
        now += MINUTE;
    }
    const std::string other = Name(ben.Update());
    ASSERT_NE(other, home);
    Befriend(ann, ben);
    ann.Invite(ben.id);
    ben.Invite(ann.id);
    // Accepting moves her at once. With that her old room has no player left who invites, so Ben's
    // acceptance has to fail; otherwise the two would change places and miss each other again.
    ann.client.Ask(ACCEPT_INVITE_ROOM, Of(other));
    EXPECT_GT(ben.client.Refusal(ACCEPT_INVITE_ROOM, Of(home)), ErrorCode::Unspecified)
        << "nobody is there any more";
    EXPECT_EQ(Name(ann.Update()), other);
    EXPECT_EQ(Name(ben.Update()), other);
}

TEST_F(RoomTest, KeepsThoseApartWhoHaveBlockedEachOther) {
    Player ann = NewPlayer(), ben = NewPlayer();
    const auto block = [&](const char* isReset) {
        ann.client.Ask(BLOCK_USER, fmt::format(R"({{"searchID": "{}", "isReset": {}}})", ben.id, isReset));
    };
    const std::string home = Name(ann.Update());
    EXPECT_EQ(Name(ben.Update()), home);
    block("false");
    // It is the one who has blocked who finds herself in another room with her next update.
    const std::string other = Name(ann.Update());
    EXPECT_NE(other, home);
    ann.Invite(ben.id);
    EXPECT_TRUE(Find(ben.Update(), "INVITE_ROOM").isEmpty());

    block("true");
    // The end of a block does not make them friends, and without that the invitation would not
    // reach him.
    Befriend(ann, ben);
    ann.Invite(ben.id);
    EXPECT_EQ(Find(ben.Update(), "INVITE_ROOM").Get<std::string>("roomID"), other);
    ann.Leave();
    EXPECT_GT(ben.client.Refusal(ACCEPT_INVITE_ROOM, Of(other)), ErrorCode::Unspecified)
        << "whoever has left invites nobody";
}

TEST_F(RoomTest, LetsOnlyFriendsInviteAPlayer) {
    Player ann = NewPlayer(), ben = NewPlayer(), eve = NewPlayer();
    ann.Update();
    // A block keeps each guest out of Ann's room while their first play starts. It is lifted right
    // after, so that the invitations below are not held up by it.
    for (Player* const guest : {&ben, &eve}) {  // into other rooms
        ann.client.Ask(BLOCK_USER, R"({"searchID": ")" + guest->id + R"("})");
        guest->Update();
        ann.client.Ask(BLOCK_USER, R"({"searchID": ")" + guest->id + R"(", "isReset": true})");
    }
    // Asks in two ways that have to agree: whether the guest is on the list of those who can be
    // invited, and whether an invitation sent all the same arrives.
    const auto canInvite = [&](Player& guest) {
        const bool isListed = Has(ann.client.Ask(GET_INVITABLE_FRIENDS), guest.id);
        ann.Invite(guest.id);
        EXPECT_EQ(!Find(guest.Update(), "INVITE_ROOM").isEmpty(), isListed);
        return isListed;
    };
    EXPECT_FALSE(canInvite(ben));
    Ask(ann, ben);
    EXPECT_FALSE(canInvite(ben)) << "else anybody could, with any number of accounts";
    Ask(ben, ann);
    EXPECT_TRUE(canInvite(ben));

    // Two whom the social network has made friends need no answer, whoever has heard of it first.
    for (Player* const player : {&ann, &eve}) {
        player->client.Ask(SYNCHRONIZE_ACCOUNT,
                           fmt::format(R"({{"fbInfo": {{"id": "{0}", "token": "{0}"}}, "searchID": "{0}", )"
                                       R"("guestUserToken": "{0}"}})",
                                       player->client.guestToken));
    }
    const auto findFriend = [](Player& player, const Player& other) {
        player.client.Ask(GET_FRIENDS, R"({"fbIDs": [")" + other.client.guestToken + R"("]})");
    };
    findFriend(ann, eve);
    EXPECT_TRUE(canInvite(eve));
    // A request on top of the friendship, and then the other side hearing of it as well, must not
    // undo it.
    Ask(ann, eve);
    findFriend(eve, ann);
    EXPECT_TRUE(canInvite(eve));
}

TEST_F(RoomTest, TellsWhatResidentsWin) {
    Player ann = NewPlayer();
    ann.Update();
    std::map<std::string, int> counts;
    // Fifty minutes in steps of five, in which Ann never spins, so the wins told to her are those
    // of others.
    for (int i = 0; i < 10; ++i) {
        now += 5 * MINUTE;
        const JsonDictionary room = ann.Update();
        EXPECT_GE(Ids(room).size(), 3U) << "there is always company";
        const auto infos = room.Get<JsonDictionary>("infos");
        for (const auto& [key, info] : infos) {
            const auto record = infos.Get<JsonDictionary>(JsonKey(key));
            ++counts[record.Get<std::string>("type")];
            if (record.Get<std::string>("type") == "BIG_WIN") EXPECT_GT(record.Get<std::int64_t>("value"), 0);
        }
    }
    // Smaller wins have to be the more frequent ones. The comparison is strict, so it also fails
    // if no big win was told at all.
    EXPECT_GT(counts["BIG_WIN"], counts["EPIC_WIN"]);
}

}  // namespace
