// What players do to each other, as the server sees it: two of them at one server.
#include "ServerTest.h"
#include "core/JsonList.h"
#include "server/Days.h"
#include "server/SharePage.h"

using namespace PjSystem;
using server::DAY, server::MINUTE;

namespace {

// The helpers boil answers down to short texts or a bool, so one comparison covers a whole step
// and a failure shows what came instead.
class FriendTest : public TwoPlayersTest {
protected:
    // Splices the id into a JSON object without escaping, which is enough for the ids used here:
    // 123 becomes {"searchID": "123"}.
    static std::string Of(const std::string& searchID) { return R"({"searchID": ")" + searchID + R"("})"; }
    // "yes", or why not.
    static std::string Outcome(TestClient& client, GameRequestCode::ID code, const std::string& param) {
        const JsonDictionary answer = client.Ask(code, param);
        // An empty text is a refusal without a reason, as when players ask themselves or somebody
        // who has blocked them.
        return answer.Get<bool>("isSuccess") ? "yes" : answer.Get<std::string>("result");
    }
    // Each id is followed by a space, so an empty text means no friends and the lists of two
    // players can be compared as one sum. The last argument picks the list: friends made in the
    // game, or fbFriends from the network.
    static std::string FriendsOf(TestClient& client, const std::string& param = "{}",
                                 const char* list = "friends") {
        std::string ids;
        const auto users =
            client.Ask(GET_FRIENDS, param).Get<JsonDictionary>(list).Get<JsonList<JsonDictionary>>("users");
        for (const JsonDictionary user : users) ids += user.Get<std::string>("id") + " ";
        return ids;
    }
    static bool IsAskedBy(TestClient& client, const std::string& id) {
        const auto users = client.Ask(GET_FRIEND_REQUESTS).Get<JsonList<JsonDictionary>>("requestedUserList");
        return std::ranges::any_of(
            users, [&](const JsonDictionary& user) { return user.Get<std::string>("searchID") == id; });
    }
};

TEST_F(FriendTest, AskingBackMeansYes) {
    EXPECT_EQ(Outcome(ann, SEND_FRIEND_REQUEST, Of(annID)), "") << "oneself";
    const JsonDictionary asked = ann.Ask(SEND_FRIEND_REQUEST, Of(bobID));
    EXPECT_EQ(asked.Get<JsonDictionary>("userData").Get<std::string>("id"), bobID);
    EXPECT_EQ(Outcome(ann, SEND_FRIEND_REQUEST, Of(bobID)), "ALREADY_FRIEND");
    // A request counts at once for the one who asked: Ann already sees Bob, while his own list
    // stays empty until he answers.
    EXPECT_EQ(FriendsOf(ann), bobID + " ");
    EXPECT_EQ(FriendsOf(bob), "");
    EXPECT_TRUE(IsAskedBy(bob, annID));

    // Bob's request meets Ann's and settles both, so nothing may stay open on either side.
    EXPECT_EQ(Outcome(bob, SEND_FRIEND_REQUEST, Of(annID)), "yes");
    EXPECT_FALSE(IsAskedBy(bob, annID));
    EXPECT_FALSE(IsAskedBy(ann, bobID));
    EXPECT_EQ(FriendsOf(bob), annID + " ");
    EXPECT_EQ(ann.Ask(GET_MY_DATA).Get<std::int64_t>("friendCount"), 1);

    EXPECT_EQ(Outcome(bob, DELETE_FRIEND, Of(annID)), "yes");
    // The friendship ended for both when Bob deleted it, which leaves Ann nothing to delete.
    EXPECT_EQ(Outcome(ann, DELETE_FRIEND, Of(bobID)), "ALREADY_DELETED");
    EXPECT_EQ(FriendsOf(ann) + FriendsOf(bob), "");
}

TEST_F(FriendTest, RefusedAndBlockedOnesAreNoFriends) {
    ann.Ask(SEND_FRIEND_REQUEST, Of(bobID));
    EXPECT_EQ(Outcome(bob, REJECT_FRIEND_REQUEST, Of(annID)), "yes");
    EXPECT_EQ(Outcome(bob, REJECT_FRIEND_REQUEST, Of(annID)), "yes") << "it is gone, whoever was the first";
    EXPECT_EQ(FriendsOf(ann), "");

    // A refusal does not keep her from asking again. The new request gives the block below
    // something to remove.
    ann.Ask(SEND_FRIEND_REQUEST, Of(bobID));
    const std::string block = R"({"searchID": ")" + annID + R"(", "isReset": false})";
    const std::string unblock = R"({"searchID": ")" + annID + R"(", "isReset": true})";
    EXPECT_EQ(Outcome(bob, BLOCK_USER, block), "yes");
    EXPECT_EQ(Outcome(bob, BLOCK_USER, block), "ALREADY_BLOCKED");
    EXPECT_EQ(FriendsOf(ann), "");
    EXPECT_EQ(Outcome(ann, SEND_FRIEND_REQUEST, Of(bobID)), "");
    EXPECT_TRUE(ann.Ask(GET_USER_PROFILE_DATA, Of(bobID)).Get<bool>("isBlocked"));
    // Bob was the only one she could send to. This refusal must not count as her sending for the
    // day, or the call after the unblocking would fail as well.
    EXPECT_EQ(ann.Refusal(SEND_CHIPS_FRIEND), ErrorCode::InvalidRequest);
    EXPECT_EQ(Outcome(bob, BLOCK_USER, unblock), "yes");
    EXPECT_EQ(Outcome(ann, SEND_FRIEND_REQUEST, Of(bobID)), "yes");
    EXPECT_EQ(ann.Ask(SEND_CHIPS_FRIEND).Get<std::int64_t>("ITEM_FCHIP"), 1'000'000)
        << "chips for nobody use up no day";
    EXPECT_EQ(ann.Refusal(SEND_CHIPS_FRIEND), ErrorCode::InvalidRequest) << "once a day";
    // Chips wait for the friendship: after his refusal Bob gets 0, and once he asks her himself
    // the same 1,000,000 are paid.
    bob.Ask(REJECT_FRIEND_REQUEST, Of(annID));
    EXPECT_EQ(bob.Ask(GET_CHIPS_FRIEND).Get<std::int64_t>("ITEM_FCHIP"), 0);
    bob.Ask(SEND_FRIEND_REQUEST, Of(annID));
    EXPECT_EQ(bob.Ask(GET_CHIPS_FRIEND).Get<std::int64_t>("ITEM_FCHIP"), 1'000'000) << "now he asks her";

    EXPECT_EQ(Outcome(ann, LIKE_PROFILE, Of(bobID)), "yes");
    EXPECT_EQ(Outcome(ann, LIKE_PROFILE, Of(bobID)), "ALREADY_LIKED");
    // The second like was turned down, so the count is 1 and not 2.
    EXPECT_EQ(bob.Ask(GET_USER_PROFILE_DATA, Of(bobID)).Get<std::int64_t>("likeCount"), 1);
}

TEST_F(FriendTest, SocialFriendsAskAndBlockToo) {
    // Ties a network account to the client's own game account: {0} serves as both id and token of
    // the network, {1} is the guest token, which names the account to keep and proves the right to
    // it. Doubled braces are how fmt writes a single one.
    const auto link = [](TestClient& client, const std::string& id) {
        client.Ask(SYNCHRONIZE_ACCOUNT,
                   fmt::format(R"({{"fbInfo": {{"id": "{0}", "token": "{0}"}}, "searchID": "{1}", )"
                               R"("guestUserToken": "{1}"}})",
                               id, client.guestToken));
    };
    link(ann, "a");
    ann.Ask(SEND_FRIEND_REQUEST, Of(bobID));
    ann.Ask(SEND_CHIPS_FRIEND);
    const std::string named = R"({"fbIDs": ["a"]})";
    // Bob has no network account yet, but his client names Ann's. That is enough to list her and
    // to pay her chips, although he has not answered her request.
    EXPECT_EQ(FriendsOf(bob, named, "fbFriends"), annID + " ");
    EXPECT_EQ(bob.Ask(GET_CHIPS_FRIEND).Get<std::int64_t>("ITEM_FCHIP"), 1'000'000);
    link(bob, "b");
    EXPECT_EQ(FriendsOf(bob, "{}", "fbFriends"), annID + " ") << "also while the network does not answer";
    EXPECT_EQ(Outcome(bob, SEND_FRIEND_REQUEST, Of(annID)), "yes") << "else her request would wait for ever";
    EXPECT_FALSE(IsAskedBy(bob, annID));
    EXPECT_EQ(FriendsOf(bob), annID + " ") << "also when the network does not name her any more";

    // Leaves out isReset, which blocks just as false does. The block also wins over the network,
    // which still names her.
    bob.Ask(BLOCK_USER, Of(annID));
    EXPECT_EQ(FriendsOf(bob, named, "fbFriends"), "");
}

TEST_F(FriendTest, ChipsOfSeveralDaysNameTheirSenderOnce) {
    ann.Ask(SEND_FRIEND_REQUEST, Of(bobID));
    // Ann sends on days 0 to 3 and Bob says yes on day 2. Collecting on day 4 he gets the chips of
    // days 1, 2 and 3; those of day 0 have lapsed, hence three million out of four.
    for (int day = 0; day < 4; ++day) {
        if (day == 2) {
            EXPECT_EQ(bob.Ask(GET_CHIPS_FRIEND).Get<std::int64_t>("ITEM_FCHIP"), 0) << "he has not said yes";
            bob.Ask(SEND_FRIEND_REQUEST, Of(annID));
        }
        ann.Ask(SEND_CHIPS_FRIEND);
        now += DAY;
    }
    const JsonDictionary chips = bob.Ask(GET_CHIPS_FRIEND);
    EXPECT_EQ(chips.Get<std::int64_t>("ITEM_FCHIP"), 3'000'000) << "also those of the day before his yes";
    EXPECT_EQ(chips.Get<JsonList<JsonDictionary>>("fromUsers").size(), 1U);
}

TEST_F(FriendTest, ResidentsAnswerWithinMinutes) {
    // Names one resident among an unknown id and an empty one, which must both be passed over.
    const std::string resident = FriendsOf(ann, R"({"fbIDs": ["20001", "nobody", ""]})", "fbFriends");
    // One id of nine characters and the space after it; two residents would make it 20.
    ASSERT_EQ(resident.size(), 10U);
    const std::string id = resident.substr(0, 9);
    EXPECT_EQ(FriendsOf(ann, "{}", "fbFriends"), "") << "only while the network names them";
    EXPECT_EQ(Outcome(ann, SEND_FRIEND_REQUEST, Of(id)), "yes");
    // The list itself is not needed. The call lets the server do what is due, and at the very
    // moment of the request no answer may be due yet.
    FriendsOf(ann);
    EXPECT_FALSE(ann.Ask(GET_USER_PROFILE_DATA, Of(id)).Get<bool>("isFollower"));
    now += 10 * MINUTE;
    // Ten minutes later the same call has to bring the resident's yes.
    FriendsOf(ann);
    EXPECT_TRUE(ann.Ask(GET_USER_PROFILE_DATA, Of(id)).Get<bool>("isFollower"));

    EXPECT_EQ(ann.Ask(GET_FRIEND_REQUESTS).Get<JsonList<JsonDictionary>>("requestedUserList").size(), 1U)
        << "one asks each day";
    std::size_t told = 0;
    // Forty steps of three minutes make the two hours. Each notice has to fall between this poll
    // and the next, or the client would show it late or hear of it too early.
    for (int i = 0; i < 40; ++i) {
        now += 3 * MINUTE;
        const auto notices = ann.Ask(GET_INGAME_POP_UP_INFO).Get<JsonList<JsonDictionary>>("popUpList");
        told += notices.size();
        for (const JsonDictionary notice : notices) {
            EXPECT_GE(notice.Get<std::int64_t>("time"), now);
            EXPECT_LE(notice.Get<std::int64_t>("time"), now + 3 * MINUTE);
        }
    }
    EXPECT_GT(told, 0U) << "in two hours";
}

TEST_F(FriendTest, NamesCanBeReadByOthers) {
    const struct {
        const char* name;
        const char* reason;
    } rows[] = {{" Ruby ", ""},
                {"Zoë 🦊", ""},
                {"Al", "MSG_ID_GAME_EDIT_NAME_BAD"},
                {"123456789012345678901", "MSG_ID_GAME_EDIT_NAME_BAD"},
                {"[ff0000]Red", "MSG_ID_GAME_EDIT_NAME_BAD"},
                {"$$_NUM_$$", "MSG_ID_GAME_EDIT_NAME_BAD"},
                {"two\\nlines", "MSG_ID_GAME_EDIT_NAME_BAD"},
                {"back\\u202Ewards", "MSG_ID_GAME_EDIT_NAME_BAD"},
                {"Nguye\\u0302\\u0303n", ""},
                {"Mia\\u0300\\u0301\\u0302\\u0303", "MSG_ID_GAME_EDIT_NAME_BAD"},
                {"\\u00A0\\u3164\\u2800\\u200D", "MSG_ID_GAME_EDIT_NAME_BAD"},
                {"Ruby", ""}};
    for (const auto& row : rows) {
        const JsonDictionary answer =
            ann.Ask(EDIT_USER_NAME, fmt::format(R"({{"newUserName": "{}"}})", row.name));
        // An empty messageID means that the name was taken over.
        EXPECT_EQ(answer.Get<std::string>("messageID"), row.reason) << row.name;
    }
    // Upper and lower case make no difference between names: Ann is called Ruby by now, so ruby is
    // gone too.
    EXPECT_EQ(bob.Ask(EDIT_USER_NAME, R"({"newUserName": "ruby"})").Get<std::string>("messageID"),
              "MSG_ID_GAME_EDIT_NAME_TAKEN");
    EXPECT_EQ(bob.Ask(GET_USER_PROFILE_DATA, Of(annID)).Get<std::string>("name"), "Ruby");
}

TEST_F(FriendTest, OnlyAccountsWhoseSecretsCameAlongAreKept) {
    // The first argument says which account to keep. An empty second one leaves guestUserToken out
    // altogether, which is not the same as sending an empty token.
    const auto link = [](const std::string& kept, const std::string& token) {
        return fmt::format(R"({{"fbInfo": {{"id": "f", "token": "t"}}, "searchID": "{}"{}}})", kept,
                           token.empty() ? "" : R"(, "guestUserToken": ")" + token + "\"");
    };
    const auto networkOf = [](TestClient& client) {
        return client.Ask(GET_MY_DATA).Get<std::string>("fbID");
    };
    EXPECT_EQ(ann.Refusal(SYNCHRONIZE_ACCOUNT, R"({"fbInfo": {"id": "f"}})"), ErrorCode::InvalidRequest)
        << "the id alone proves nothing";
    ann.Ask(SYNCHRONIZE_ACCOUNT, link(ann.guestToken, ann.guestToken));
    EXPECT_EQ(networkOf(ann), "f");

    // The network account belongs to Ann now, so Bob has to choose between the two by public id; a
    // guest token in that place is no choice.
    EXPECT_EQ(bob.Refusal(SYNCHRONIZE_ACCOUNT, link(bob.guestToken, bob.guestToken)),
              ErrorCode::InvalidRequest)
        << "there are two accounts by now";
    // The public id is right, but the secret is not his, so it can't stand in for proof.
    EXPECT_EQ(bob.Refusal(SYNCHRONIZE_ACCOUNT, link(bobID, ann.guestToken + "x")), ErrorCode::InvalidRequest);
    EXPECT_EQ(bob.Refusal(SYNCHRONIZE_ACCOUNT, link("123456789", "")), ErrorCode::InvalidRequest);
    // Bob's client keeps Ann's account. It needs no guest token, as the network's token already
    // proves the right to that one.
    const JsonDictionary kept = bob.Ask(SYNCHRONIZE_ACCOUNT, link(annID, ""));
    EXPECT_EQ(kept.Get<JsonDictionary>("info").Get<std::string>("id"), annID);
    EXPECT_EQ(networkOf(ann), "f");
    bob.Ask(SYNCHRONIZE_ACCOUNT, link(bobID, bob.guestToken));
    // Joined, the two answers are a single f: the network account has exactly one owner, and the
    // other player's field is empty.
    EXPECT_EQ(networkOf(ann) + networkOf(bob), "f");
}

TEST_F(FriendTest, PostsAndOpinionsPayOnce) {
    // Counts in the file itself through a connection of its own, so it sees what was stored and
    // not what an answer claims. It counts the gifts of all players, but only Ann earns any here.
    const auto gifts = [&] {
        server::Database database(folder / "players.db");
        auto count = database.Query("SELECT count(*) FROM special_gift");
        count.Next();
        return count.Int(0);
    };
    const auto post = [&](const std::string& id) {
        return fmt::format(R"({{"feedID": "FEED_ID_BIGWIN", "contirubuteID": "{}"}})", id);
    };
    // The part before the underscore has to be the caller's own public id, so nobody can post
    // under another's.
    EXPECT_EQ(ann.Refusal(FB_SHARE, post(bobID + "_1")), ErrorCode::InvalidRequest);
    // Five calls, but _1 comes twice and pays once. Of the four different posts the fourth is over
    // the limit of the day.
    for (const char* const id : {"_1", "_1", "_2", "_3", "_4"}) ann.Ask(FB_SHARE, post(annID + id));
    EXPECT_EQ(gifts(), 3) << "so many a day";

    const auto reward = [&] {
        return ann.Ask(GET_ARE_YOU_LOVING_REWARD).Get<JsonDictionary>("reward").Get<std::int64_t>("freeChip");
    };
    EXPECT_EQ(reward(), 10'000'000);
    EXPECT_EQ(reward(), 0);
}

TEST(SharePage, ShowsNothingThatOthersHaveSlippedIn) {
    std::string image = "http://here/facebookData/image/share/icon/ranking_03.png";
    // Hands out the picture for the image key and, for any other key, a text that would close an
    // attribute and start a script. The picture is captured by reference, so changing the variable
    // below changes the next page.
    const auto page = [&] {
        return server::SharePage("http://here", [&](const char* key) {
            return std::string(key) == "image" ? image : std::string(R"("><script>alert(1)</script>)");
        });
    };
    EXPECT_FALSE(page().contains("<script>"));
    EXPECT_TRUE(page().contains("<img"));
    image = "http://elsewhere/x.png";
    // A picture from another host is left out entirely.
    EXPECT_FALSE(page().contains("<img"));
    EXPECT_TRUE(server::SharedPicture("ranking_03")->contains("Place 3"));
    EXPECT_TRUE(server::SharedPicture("mega_win")->contains("Mega Win!"));
    // A name that is none of the known pictures yields nothing, so it can't be used to reach other
    // files.
    EXPECT_FALSE(server::SharedPicture("../players"));
}

}  // namespace
