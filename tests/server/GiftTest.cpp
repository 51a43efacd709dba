// Gifts as the server keeps them: each is given once, in time, to whom it belongs. And the medals of a
// profile.
#include <thread>

#include "ServerTest.h"
#include "core/JsonList.h"
#include "server/Database.h"
#include "server/Days.h"

using namespace PjSystem;
using server::DAY;

namespace {

// Plays two people, ann and bob, against a server and reads the outcome back through further
// requests, so what counts is what the server answers afterwards. A gift travels from a message
// sent by ann to the list that bob fetches, and its id from that list is what collects it.
// Friendship has to be asked for from both sides before a gift arrives. Days pass when a test
// moves now forward. Where requests alone would not set the scene, rows are written straight into
// players.db before the server is asked.
class GiftTest : public TwoPlayersTest {
protected:
    static std::int64_t Chips(TestClient& client) {
        return client.Ask(GET_MY_DATA).Get<JsonDictionary>("core").Get<std::int64_t>("free");
    }
    // Takes GET_GIFT_HISTORY as well as GET_GIFT, since both answer with a list under "gifts".
    static JsonList<JsonDictionary> Gifts(TestClient& client, GameRequestCode::ID code = GET_GIFT) {
        return client.Ask(code).Get<JsonList<JsonDictionary>>("gifts");
    }
    void SendFromAnnToBob() {
        ann.Ask(SEND_MESSAGE, R"({"addresseeIDs": [")" + bobID +
                                  R"("], "type": 1, "param": {"giftID": "GIFT_CHIP_FRIEND"}})");
    }
};

TEST_F(GiftTest, TwoClientsGetTheSameGiftOnce) {
    ann.Ask(SEND_FRIEND_REQUEST, R"({"searchID": ")" + bobID + R"("})");
    SendFromAnnToBob();
    EXPECT_EQ(Gifts(bob).size(), 0U) << "from friends only, and he has not said yes";
    bob.Ask(SEND_FRIEND_REQUEST, R"({"searchID": ")" + annID + R"("})");
    // The clock stands still, so both fall on one day and one gift is expected. The earlier
    // refused attempt must not have used up that day.
    for (int i = 0; i < 2; ++i) SendFromAnnToBob();
    const auto gifts = Gifts(bob);
    ASSERT_EQ(gifts.size(), 1U) << "once a day";
    EXPECT_EQ(gifts[0].Get<std::string>("sender"), annID);
    const auto count =
        bob.Ask(GET_MESSAGE_COUNT, R"({"types": [1]})").Get<JsonList<JsonDictionary>>("counts");
    EXPECT_EQ(count[0].Get<std::int64_t>("count"), 1);

    const std::int64_t before = Chips(bob), anns = Chips(ann);
    const std::string ids = R"({"type": 1, "ids": [")" + gifts[0].Get<std::string>("id") + R"("]})";
    ann.Ask(RECEIVE_MESSAGE, ids);
    EXPECT_EQ(Chips(ann), anns) << "it is not hers";
    // Each thread gets a client of its own, and both send the same gift id. Whichever comes first,
    // chips may rise by 1'000'000 once, not twice.
    TestClient second = bob;
    std::thread other([&] { second.Ask(RECEIVE_MESSAGE, ids); });
    bob.Ask(RECEIVE_MESSAGE, ids);
    // Both answers must be in before the chips are read, and the thread has to be joined before it
    // is destroyed.
    other.join();
    EXPECT_EQ(Chips(bob), before + 1'000'000);
}

TEST_F(GiftTest, NobodyCollectsWhatHasExpired) {
    ann.Ask(SEND_FRIEND_REQUEST, R"({"searchID": ")" + bobID + R"("})");
    bob.Ask(SEND_FRIEND_REQUEST, R"({"searchID": ")" + annID + R"("})");
    SendFromAnnToBob();
    // A second gift from the same friend needs another day.
    now += DAY;
    SendFromAnnToBob();
    const auto gifts = Gifts(bob);
    ASSERT_EQ(gifts.size(), 2U);
    // The first gift is now 31 days old and the second exactly 30. Neither is listed any more, yet
    // the second can still be collected, so the ids come from the list fetched earlier.
    now += 30 * DAY;
    EXPECT_EQ(Gifts(bob).size(), 0U);
    const std::int64_t before = Chips(bob);
    for (const JsonDictionary gift : gifts)
        bob.Ask(RECEIVE_MESSAGE, R"({"type": 1, "ids": [")" + gift.Get<std::string>("id") + R"("]})");
    EXPECT_EQ(Chips(bob), before + 1'000'000) << "the second one, which a box that stands open still shows";
    EXPECT_TRUE(Gifts(bob, GET_GIFT_HISTORY)[1].Get<bool>("isExpired"));
}

TEST_F(GiftTest, OnlyTheHistoryKeepsWhatIsOver) {
    server::Database players(folder / "players.db");
    // The limit is JSON text put in behind "num", so it needs its leading comma; an empty one
    // leaves the gift without a limit. A received of 0 means not collected yet.
    const auto add = [&](int count, std::int64_t received, const char* limit) {
        server::Database::Transaction transaction(players);
        for (int i = 0; i < count; ++i)
            players.Run(
                "INSERT INTO gift (account, time, record, received) SELECT id, ?, ?, ? FROM account"
                " WHERE search_id = ?",
                now.load(), std::string(R"({"cate": 1, "itemID": "ITEM_FCHIP", "num": 1)") + limit + "}",
                received, bobID);
        transaction.Commit();
    };
    add(3, 0, "");  // wait for ever
    // These ran out at time 5, long before now, while the next 150 count as collected at time 5.
    add(150, 0, R"(, "limit": 5)");
    add(150, 5, "");
    now += DAY;
    // The login comes after all rows are in, as the count below expects old ones to be gone by
    // then.
    bob.Login();
    EXPECT_EQ(Gifts(bob).size(), 3U);
    auto count = players.Query("SELECT count(*) FROM gift");
    ASSERT_TRUE(count.Next());
    // Of 303 rows 300 are over; beside the 3 that wait, at most 200 of those may stay.
    EXPECT_LE(count.Int(0), 203);
}

TEST_F(GiftTest, PostsOfOthersBringSomethingForAWeek) {
    const auto follow = [](TestClient& client, const std::string& post) {
        return client.Ask(GET_GIFT_LINK_ITEM, R"({"feedID": ")" + post + R"("})").Get<bool>("success");
    };
    for (const char* const post : {"_1", "_2"}) {
        ann.Ask(FB_SHARE, R"({"feedID": "FEED_ID_BIGWIN", "contirubuteID": ")" + annID + post + R"("})");
    }
    EXPECT_FALSE(follow(ann, annID + "_1")) << "one's own";
    EXPECT_FALSE(follow(bob, "nobody_1"));
    EXPECT_TRUE(follow(bob, annID + "_1"));
    EXPECT_FALSE(follow(bob, annID + "_1"));
    now += 8 * DAY;
    // Following a post too late still succeeds, but its entry below has an empty itemID.
    EXPECT_TRUE(follow(bob, annID + "_2")) << "the lobby says that it is over";
    const auto gifts = bob.Ask(GET_SPECIAL_GIFT).Get<JsonList<JsonDictionary>>("gift");
    ASSERT_EQ(gifts.size(), 2U);
    EXPECT_EQ(gifts[0].Get<std::int64_t>("num"), 1'000'000);
    EXPECT_EQ(gifts[1].Get<std::string>("itemID"), "");
}

TEST_F(GiftTest, ProfilesCountThePlacesOfFinishedRankings) {
    {
        server::Database database(folder / "players.db");
        const auto account = [&](const std::string& id) {
            auto row = database.Query("SELECT id FROM account WHERE search_id = ?", id);
            row.Next();
            return row.Int(0);
        };
        struct Entrant {
            std::int64_t account, won, items;
        };
        // The day serves as id and number of the ranking and gives its start and end, so each call
        // needs a day of its own: two contests on one day would share their members.
        const auto add = [&](const char* contest, std::int64_t day, std::initializer_list<Entrant> entrants) {
            database.Run("INSERT INTO ranking_group (id, contest, number, start, end) VALUES (?, ?, ?, ?, ?)",
                         day, contest, day, day * DAY, (day + 1) * DAY);
            for (const auto& [one, won, items] : entrants) {
                database.Run("INSERT INTO ranking_member (ranking, account, joined) VALUES (?, ?, 0)", day,
                             one);
                database.Run(
                    "INSERT INTO ranking_score (contest, number, account, won, wins, items, spins, "
                    "counted_until)"
                    " VALUES (?, ?, ?, ?, 0, ?, 0, 0)",
                    contest, day, one, won, items);
            }
        };
        const std::int64_t annAccount = account(annID), bobAccount = account(bobID), today = now / DAY;
        // Bob's 9 beats Ann's 5, which gives him a first place and her a second.
        add("DAY", today - 2, {{annAccount, 5, 0}, {bobAccount, 9, 0}});
        add("DAY", today - 1, {{annAccount, 0, 0}, {bobAccount, 9, 0}});
        add("DAY", today, {{annAccount, 0, 0}, {bobAccount, 9, 0}});  // still runs
        // No resident wins as much.
        constexpr std::int64_t MOST = 1'000'000'000'000;
        // By chips Bob is first and Ann, with 0, has no place. By items Ann is first and Bob, one
        // short, second.
        add("EVENT_0017", today - 3, {{annAccount, 0, MOST}, {bobAccount, MOST, MOST - 1}});
        // Bob is in another group of it, too, as residents are.
        database.Run(
            "INSERT INTO ranking_group (id, contest, number, start, end)"
            " SELECT 1, contest, number, start, end FROM ranking_group WHERE id = ?",
            today - 3);
        // Scores belong to contest and number, not to a group, so Bob's one score can be reached
        // through both groups. It must still count once.
        database.Run("INSERT INTO ranking_member (ranking, account, joined) VALUES (1, ?, 0)", bobAccount);
    }
    // Joins the counts into text, first places in front, then second places, each followed by a
    // space.
    const auto places = [&](const std::string& id, const char* rankings) {
        const auto profile = ann.Ask(GET_USER_PROFILE_DATA, R"({"searchID": ")" + id + R"("})");
        std::string text;
        for (const std::int64_t count :
             profile.Get<JsonDictionary>("rankings").Get<JsonList<std::int64_t>>(rankings)) {
            text += std::to_string(count) + " ";
        }
        return text;
    };
    EXPECT_EQ(places(bobID, "DAILY"), "2 0 0 ");
    EXPECT_EQ(places(annID, "DAILY"), "0 1 0 ") << "who has won nothing has no place";
    EXPECT_EQ(places(bobID, "EVENT"), "1 1 0 ") << "an event ranks chips and items";
    EXPECT_EQ(places(annID, "EVENT"), "1 0 0 ");
}

}  // namespace
