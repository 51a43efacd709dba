// The running server over the loopback interface, asked as a client asks.
#include "server/GameServer.h"

#include <arpa/inet.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <sys/stat.h>

#include <fstream>
#include <list>

#include "ServerTest.h"
#include "core/CipherManager.h"
#include "core/HashText.h"
#include "core/JsonList.h"
#include "core/JsonText.h"
#include "core/ZipUtil.h"
#include "net/GameRequestCode.h"
#include "server/Days.h"
#include "server/PatientStream.h"

using namespace PjSystem;
using server::DAY;
using server::GameServer;

namespace {

// Holds one server and one client over a folder that outlives each server. A test that calls Start
// again restarts the server on the same file, while the client keeps its tokens like a device that
// was left on.
class GameServerTest : public testing::Test {
protected:
    void Start(bool allowsDebug = false) {
        // Ends the old server first. Without this the new one would be built while the old one
        // still had the file open, since the assignment below replaces it only afterwards.
        server.reset();
        server::GameOptions options = OptionsIn(folder);
        options.data = data;
        // The server asks for the time through this fixture, so a test moves the clock by changing
        // now. The value is atomic because the server's threads read it while the test writes.
        options.clock = [this] { return now.load(); };
        options.seed = 1;
        options.allowsDebug = allowsDebug;
        options.topics = topics;
        server = std::make_unique<GameServer>(options);
        // The address is known only once the server runs and may differ after each start.
        client.address = server->address();
    }

    // Reads the record from the server directly, so looking at it sends no call that could itself
    // start a day or pay something.
    std::int64_t FreeChips() { return JsonDictionary(server->game().User()).Get<std::int64_t>("freeChip"); }

    // The order of the members matters: the client loads its keys from this folder, so the folder
    // has to exist first. The server comes last and is therefore destroyed first, while the clock
    // it reads is still there.
    TemporaryFolder folder;
    std::filesystem::path data = SOURCE_ROOT "/server/data";
    std::vector<server::Topic> topics = server::AllTopics();
    std::atomic<std::int64_t> now = 1'767'225'600'000;  // 2026-01-01
    TestClient client{ServerSettings::Load(folder / "settings.json"), ""};
    std::unique_ptr<GameServer> server;
};

// Both ends hash this text, so the server's version and the client's have to agree to the last
// character, or honest calls would be refused.
TEST(CanonicalText, FollowsTheWireFormat) {
    const struct {
        const char* json;
        const char* text;
    } rows[] = {
        {R"({"code": 21, "id": "x7", "param": {"slotID": "S01", "bet": 100, "auto": true, "lines": [1, 2, 20], "memo": null, "Z": ""}})",
         "code21idx7paramZautoTRUEbet100lines1220memoslotIDS01"},
        {R"({"b": 1, "B": 2, "_": 3, "a": 4})", "B2_3a4b1"},
        {R"({"real": 2.5, "small": 0.00001, "large": 1e20, "negative": -7})",
         "large1E+20negative-7real2.5small1E-05"},
        {R"({"off": false, "word": "false", "lists": [[1, [2]], []], "none": null})",
         "lists12noneoffFALSEwordfalse"},
        {"{\"\uFFFD\": 1, \"\U0001F600\": 2, \"\u00E9\": 3}", "\u00E93\U0001F6002\uFFFD1"},
    };
    for (const auto& row : rows) {
        EXPECT_EQ(server::CanonicalText(*ReadJson(row.json)), row.text) << row.json;
        EXPECT_EQ(ToHashSourceString(*ReadJson(row.json)), row.text) << "the client: " << row.json;
    }
}

TEST_F(GameServerTest, LeadsANewPlayerIntoTheLobby) {
    Start();
    // Asked before the login: this operation needs no account.
    EXPECT_EQ(client.Ask(GET_SHARE_ICON_DOMAIN).Get<std::string>("domain"),
              server->address() + "/facebookData/");
    client.Login();
    // The login has to hand over a key of the player's own.
    EXPECT_GT(client.encryptKey.size(), 20U);
    EXPECT_EQ(client.Ask(GET_CONFIG).Get<std::int64_t>("masterVolume"), 100);
    const JsonDictionary core = client.Ask(GET_MY_DATA).Get<JsonDictionary>("core");
    EXPECT_EQ(core.Get<std::int64_t>("free"), 1'000'000);
    // A new player has nothing of most of these, yet each field has to be sent.
    for (const char* key : {"purchased", "freeGem", "purchasedGem", "freeVip", "vip", "exp", "level"}) {
        EXPECT_TRUE(core.ContainsKey(key)) << key;
    }
}

TEST_F(GameServerTest, AnswersWhoeverOnlyReads) {
    Start();
    client.Login();
    const std::string searchID = client.Ask(GET_MY_DATA).Get<std::string>("id");
    // The table below keeps only a pointer into this text, so it must outlive the loop.
    const std::string profile = R"({"searchID": ")" + searchID + R"("})";
    // A new player has nothing to list, so the rows check only that the key is in the answer. An
    // operation without a param is asked with an empty object.
    const struct {
        GameRequestCode::ID code;
        const char* key;
        const char* param = "{}";
    } rows[] = {
        {GET_FRIENDS, "friends"},
        {GET_EXCLUDE_TOKEN, "tokens"},
        {GET_GIFT, "gifts"},
        {GET_MESSAGE_COUNT, "counts"},
        {GET_SPECIAL_GIFT, "gift"},
        {GET_G_RANKING, "entrants", R"({"rankingID": 7})"},
        {GET_USER_TIME_BONUS_LIST, "now"},
        {GET_USER_PROFILE_DATA, "editableProps", profile.c_str()},
        {GET_CURRENT_STAGE_EVENT, "eventList"},
        {GET_USER_ITEM_LIST, "items"},
        {GET_LEADER_BOARD, "groupRankingList", R"({"isEvent": false, "eventID": ""})"},
        {GET_EVENT_RANKING, "groupRankingList", R"({"eventID": "EVENT_0017", "type": "GROUP"})"},
        {UPDATE_EXCHANGE_PRIZE, "receivedPrizeIDList"},
        {GET_CHIPS_FRIEND, "fromUsers"},
        {GET_GIFT_HISTORY, "gifts"},
        {GET_USER_PUZZLE, "sheet"},
        {SHOP_LIST, "shopList"},
        {GET_REVENGE_USER_LIST, "list"},
        {GET_PIECE_STOLEN_HISTORY, "list"},
        {GET_REWARDED_AD_INFO, "rewardedAdParam", R"({"target": "all"})"},
        {GET_CARD_INFO, "rewarded", R"({"cardID": "CARD_ID_1"})"},
        {GET_EVENT_RANKING_HISTORY_LIST, "eventList"},
        {GET_INGAME_POP_UP_INFO, "popUpList"},
        {GET_DAILY_MISSION_LIST, "dailyMissions"},
        {GET_FRIEND_REQUESTS, "requestedUserList"},
        {GET_INVITABLE_FRIENDS, "users"},
    };
    for (const auto& [code, key, param] : rows) {
        EXPECT_TRUE(client.Ask(code, param).ContainsKey(key)) << EnumName(code);
    }
}

TEST_F(GameServerTest, AgreesWithTheClientAboutEveryOperation) {
    using Kd521::GameRequestCode;
    // Walks through all topics, so a new operation is covered without a change here. The kind
    // matters as much as the name: client and server have to agree on which calls carry a
    // transaction id.
    for (const server::Topic& topic : topics) {
        for (const server::Operation& operation : topic.operations) {
            const auto code = static_cast<GameRequestCode::ID>(operation.code);
            EXPECT_EQ(EnumName(code), operation.name);
            EXPECT_EQ(GameRequestCode::IsRequiredTransactionID(code),
                      operation.is == server::Operation::Is::Transaction)
                << operation.name;
        }
    }

    // Code 4 belongs to GET_MY_DATA already. The missing handler does no harm, as the server must
    // not get as far as starting.
    topics.push_back({{{4, "GET_YOUR_DATA", nullptr}}});
    try {
        Start();
        // FAIL leaves the test by returning and throws nothing, so the handler below sees only
        // what Start has thrown.
        FAIL() << "two operations have the same code";
    } catch (const std::exception& error) {
        EXPECT_THAT(error.what(),
                    testing::AllOf(testing::HasSubstr("GET_MY_DATA"), testing::HasSubstr("GET_YOUR_DATA")));
    }
}

// The lobby asks for special gifts before it logs in anew.
TEST_F(GameServerTest, GreetsPlayersOnceADay) {
    // A topic without operations: one hook pays a gem for each new day, the other adds a field to
    // the answer of a login. Counting gems thus counts the days that were begun.
    topics.push_back(
        {.operations = {},
         .hooks = {
             .newDay = [](server::Call& call, server::JsonValue&) { call.account.freeGems += 1; },
             .login = [](server::Call&,
                         server::JsonValue& login) { login.entries()->Put("greeting", "Hello"); },
         }});
    Start();
    const auto gems = [&] {
        return client.Ask(GET_MY_DATA).Get<JsonDictionary>("core").Get<std::int64_t>("freeGem");
    };
    client.Login();
    EXPECT_EQ(gems(), 1);
    now += DAY;
    // This call is the first of the new day and has to begin it, gem included, before any login.
    client.Ask(GET_SPECIAL_GIFT);
    const JsonDictionary again = client.Ask(USER_LOGIN);
    EXPECT_EQ(again.Get<std::string>("greeting"), "Hello");
    EXPECT_EQ(again.Get<JsonDictionary>("user").Get<JsonDictionary>("core").Get<std::int64_t>("freeGem"), 2)
        << "the record is older than the gift";
    // A further login on the same day must not pay again, so the count stays at 2.
    client.Login();
    EXPECT_EQ(gems(), 2);
}

TEST_F(GameServerTest, KeepsWhatOlderFilesHold) {
    constexpr std::int64_t CHIPS = 777;
    Start();
    client.Login();
    // This flag is one of those that last for a day; it is used below to tell whether the server
    // believes that a new day has begun.
    client.Ask(FLAG_CHECK, R"({"indexes": [851]})");
    const std::string flags = client.Ask(GET_MY_DATA).Get<JsonDictionary>("flag").ToJSON();
    // The file is changed by hand next, so no server may have it open.
    server.reset();
    {
        server::Database file(folder / "players.db");
        // Turns the file back into an older shape: what now has tables of its own was once kept in
        // columns of account, and several tables did not exist yet.
        for (const char* const sql :
             {"ALTER TABLE account ADD COLUMN last_played TEXT NOT NULL DEFAULT 'SLOT_FAFNIR_01'",
              "ALTER TABLE account ADD COLUMN last_day INTEGER NOT NULL DEFAULT 0",
              "ALTER TABLE account ADD COLUMN may_collect_loading_chips INTEGER NOT NULL DEFAULT 1",
              "DROP TABLE last_machine", "DROP TABLE day", "DROP TABLE loading_chips", "DROP TABLE item",
              "DROP TABLE card", "DROP TABLE gift"}) {
            file.Run(sql);
        }
        // Marks today as the day last seen, so that moving the value over goes wrong visibly: if
        // it were lost, the flags would be cleared as on a new day.
        file.Run("UPDATE account SET free_chips = ?, last_day = ?", CHIPS, now / DAY);
    }
    Start();
    // Pays only if the old column's permission to collect was carried over.
    client.Ask(COLLECT_CHIP_RESULT, R"({"chips": 1})");
    EXPECT_EQ(FreeChips(), CHIPS + 1);
    // A second start finds the file already converted and must neither repeat the move nor lose
    // its results.
    Start();
    const JsonDictionary login = client.Ask(LOGIN, R"({"token": ""})");
    EXPECT_EQ(login.Get<std::string>("lastPlayed"), "SLOT_FAFNIR_01");
    EXPECT_EQ(login.Get<JsonDictionary>("user").Get<JsonDictionary>("flag").ToJSON(), flags)
        << "the day is not over";
}

TEST_F(GameServerTest, SetsWhatAPlayerOwns) {
    Start();
    EXPECT_ANY_THROW(server->game().Set("chips", 5)) << "nobody has come yet";
    client.Login();
    // Covers plain fields of the account as well as a card, which is named by its id.
    for (const auto& [key, value] :
         {std::pair("stage", 4), std::pair("level", 3), std::pair("chips", 123456), std::pair("gems", 50),
          std::pair("vip", 100), std::pair("CARD_ID_1", 2)}) {
        server->game().Set(key, value);
    }
    // An unknown name, a level beyond the last one and a negative amount: each has to throw and
    // must leave the values set above alone, as the checks below show.
    for (const auto& [key, value] :
         {std::pair("hats", 1), std::pair("level", 100'000), std::pair("gems", -1)}) {
        EXPECT_ANY_THROW(server->game().Set(key, value)) << key;
    }
    const JsonDictionary user = client.Ask(GET_MY_DATA), core = user.Get<JsonDictionary>("core");
    EXPECT_EQ(user.Get<std::int64_t>("stage"), 4);
    EXPECT_EQ(user.Get<JsonDictionary>("cards").Get<std::int64_t>("CARD_ID_1"), 2);
    EXPECT_EQ(core.Get<std::int64_t>("free"), 123456);
    EXPECT_EQ(core.Get<std::int64_t>("freeGem"), 50);
    EXPECT_EQ(core.Get<std::int64_t>("vip"), 100);
    EXPECT_EQ(core.Get<std::int64_t>("level"), 3);
    // Setting the level alone would leave the experience of a beginner, so it has to be raised
    // along with it, here to 24 for level 3.
    EXPECT_EQ(core.Get<std::int64_t>("exp"), 24) << "or the next spin would take the level for reached";
}

TEST_F(GameServerTest, RefusesWhatItCannotTrust) {
    Start();
    // Copied before the login, so it has the keys and the address but no account.
    TestClient stranger = client;
    client.Login();
    EXPECT_EQ(stranger.Refusal(GET_MY_DATA), ErrorCode::UserNotFound) << "no account";
    EXPECT_EQ(client.Refusal(GameRequestCode::ID{999}), ErrorCode::UnknownRequest) << "no such operation";
    EXPECT_EQ(client.Refusal(DEBUG_SAVE, R"({"chip": 5})"), ErrorCode::UnknownRequest)
        << "a debug operation on a normal server";
    EXPECT_EQ(client.Refusal(SAVE_CONFIG, R"({"transactionID": "short"})"), ErrorCode::InvalidRequest);
    EXPECT_EQ(client.Refusal(SAVE_CONFIG, R"({"lang": "English"})"), ErrorCode::InvalidRequest)
        << "a value of the wrong kind";
    EXPECT_EQ(client.Refusal(LOGIN, R"({"searchID": "123456789"})"), ErrorCode::InvalidRequest)
        << "a login with nothing but the public id";

    // Changes one hash key only. The call can still be decrypted, which is why the answer is a
    // proper error code and not a bare status.
    ServerSettings forged = ServerSettings::Load(folder / "settings.json");
    forged.hashKey2 = "x";
    TestClient forger(forged, server->address());
    EXPECT_EQ(forger.Refusal(GET_SHARE_ICON_DOMAIN), ErrorCode::HashNotEqual)
        << "a call that was changed on its way";
    // Another settings file means other keys, so the server can't read the call at all and has no
    // way to answer in the protocol.
    TestClient foreigner(ServerSettings::Load(folder / "others.json"), server->address());
    EXPECT_FALSE(foreigner.Send(foreigner.Write(GET_SHARE_ICON_DOMAIN)));
    EXPECT_EQ(foreigner.status, 400) << "a call in a key that nobody here knows";

    // A copy of the logged-in client. Its login opens a new connection for the same player and
    // thereby ends that of the first.
    TestClient otherDevice = client;
    otherDevice.Login();
    EXPECT_EQ(client.Refusal(GET_MY_DATA), ErrorCode::ConnectionNotEqual)
        << "the player has logged in elsewhere since";
    EXPECT_FALSE(client.Refusal(SEND_CLIENT_LOG, R"({"title": "late"})"))
        << "reports are welcome from everybody";
    // The connection is the valid one, but it is tied to the device that opened it.
    otherDevice.terminalID = "x";
    EXPECT_EQ(otherDevice.Refusal(GET_MY_DATA), ErrorCode::TerminalNotEqual);
}

TEST_F(GameServerTest, OpensAnAccountWithItsTokenOnly) {
    Start();
    client.Login();
    const std::string user = client.userID;
    // After a restart the guest token has to lead to the same account, so what it is checked
    // against must be in the file.
    Start();
    client.Login();
    EXPECT_EQ(client.userID, user);

    TestClient guesser = client;
    // A wrong token is no error: the answer just says that no such account exists, and the client
    // can go on to create one.
    guesser.guestToken = "guessed";
    EXPECT_FALSE(guesser.Ask(LOGIN).Get<bool>("exist"));

    // Searches the raw bytes of the file, so it would find the token in any table or leftover
    // page.
    std::ifstream file(folder / "players.db", std::ios::binary);
    const std::string stored(std::istreambuf_iterator(file), {});
    EXPECT_EQ(stored.find(client.guestToken), std::string::npos) << "the token lies in the clear";
    struct stat rights{};
    stat((folder / "players.db").c_str(), &rights);
    // Only the owner may read and write the file.
    EXPECT_EQ(rights.st_mode & 0777, 0600U);
}

TEST_F(GameServerTest, OpensTheAccountOfWhoeverSignsInWithAppleOnEveryDevice) {
    Start();
    client.appleID = "000123.secret";
    client.Login();
    const std::string user = client.userID;

    TestClient other(client);
    // A second device of the same person: it has the Apple account but no guest token yet.
    other.guestToken.clear();
    const JsonDictionary login = other.Ask(LOGIN);
    EXPECT_EQ(login.Get<std::string>("userID"), user);
    other.Adopt(login);
    other.appleID.clear();
    // Each device gets a token of its own for the account they share.
    EXPECT_NE(other.guestToken, client.guestToken);
    EXPECT_EQ(other.Ask(LOGIN).Get<std::string>("userID"), user)
        << "the next start comes with the token alone";

    // Same part before the dot, other part after it. The first part alone must not open the
    // account.
    other.appleID = "000123.guessed";
    other.guestToken.clear();
    EXPECT_FALSE(other.Ask(LOGIN).Get<bool>("exist"));
    std::ifstream file(folder / "players.db", std::ios::binary);
    const std::string stored(std::istreambuf_iterator(file), {});
    // Looks for the part before the dot, which is enough to show that neither half of the id was
    // stored as it came.
    EXPECT_EQ(stored.find("000123"), std::string::npos) << "it lies in the clear";
}

// A guest's device may know the network, and with it the account of somebody else.
TEST_F(GameServerTest, OpensAnAccountOfTheNetworkOnlyForWhoComesWithNothingElse) {
    Start();
    client.Login();
    client.Ask(SYNCHRONIZE_ACCOUNT, fmt::format(R"({{"fbInfo": {{"token": "network"}}, "searchID": "{0}",)"
                                                R"( "guestUserToken": "{0}"}})",
                                                client.guestToken));
    TestClient other(client);
    // Three logins with the same network token. A guest token or an Apple id beside it, even one
    // that is unknown here, says that the device has a player of its own, so the network's account
    // stays closed. Only the network token by itself opens it.
    other.socialToken = "network";
    other.guestToken = "of another server";
    EXPECT_FALSE(other.Ask(LOGIN).Get<bool>("exist"));
    other.guestToken.clear();
    other.appleID = "of somebody new";
    EXPECT_FALSE(other.Ask(LOGIN).Get<bool>("exist"));
    other.appleID.clear();
    EXPECT_EQ(other.Ask(LOGIN).Get<std::string>("userID"), client.userID);
}

TEST_F(GameServerTest, AnswersARepeatedTransactionOnce) {
    Start();
    client.Login();
    // The call is written once and sent three times, so each time it carries the same transaction
    // id.
    const auto login = client.Write(LOGIN, R"({"token": ""})");
    // The server does the work, but its answer never arrives: the case in which a client has to
    // repeat itself.
    server->game().Fail("LOGIN", "lost");
    EXPECT_FALSE(client.Send(login));
    const auto first = client.Send(login);
    // The stored answer has to survive a restart, or the third call would log in again.
    Start();
    const auto second = client.Send(login);
    ASSERT_TRUE(first && second);
    EXPECT_EQ(*first, *second);
    client.Adopt(second->Get<JsonDictionary>("result"));
    // One for the first login and one for the three repeats together.
    EXPECT_EQ(client.Ask(GET_MY_DATA).Get<std::int64_t>("loginCount"), 2)
        << "done once, though it was sent three times";

    // An id belongs to the operation that used it first. Giving the stored answer to a different
    // one would hand the client something it can't read.
    const std::string id = R"({"transactionID": "01234567890123456789"})";
    client.Ask(GET_SPECIAL_GIFT, id);
    EXPECT_EQ(client.Refusal(GET_CHIPS_FRIEND, id), ErrorCode::InvalidRequest)
        << "another operation under the same id";
}

TEST_F(GameServerTest, PaysForLoadingOncePerLogin) {
    Start();
    client.Login();
    // One chip more than the 99,999,999 that the next test is allowed to collect; refused outright
    // and not counted as the collection of this login.
    EXPECT_EQ(client.Refusal(COLLECT_CHIP_RESULT, R"({"chips": 100000000})"), ErrorCode::InvalidRequest);
    client.Ask(COLLECT_CHIP_RESULT, R"({"chips": 500})");
    client.Ask(COLLECT_CHIP_RESULT, R"({"chips": 500})");
    // The second 500 of the same login is answered but not paid: 1,000,000 and 500.
    EXPECT_EQ(FreeChips(), 1'000'500);
    client.Login();
    client.Ask(COLLECT_CHIP_RESULT, R"({"chips": 500})");
    EXPECT_EQ(FreeChips(), 1'001'000);
}

TEST_F(GameServerTest, PaysForLoadingWhatCanHaveBeenCaught) {
    Start();
    client.Login();
    // Logs in first each time, as loading pays once per login; the result is what was really
    // added, which may be less than the client asked for.
    const auto collect = [&](std::int64_t secondsLater) {
        now += secondsLater * 1000;
        client.Login();
        const std::int64_t before = FreeChips();
        client.Ask(COLLECT_CHIP_RESULT, R"({"chips": 99999999})");
        return FreeChips() - before;
    };
    EXPECT_EQ(collect(0), 99'999'999) << "a new player's first luck";
    // The first collection took everything, and no time has passed in which more could have been
    // caught.
    EXPECT_EQ(collect(0), 0);
    // Ten seconds at 5,000 chips each.
    EXPECT_EQ(collect(10), 50'000);
    // A day at that rate would come to 432 million, so the limit of a single call applies.
    EXPECT_EQ(collect(DAY / 1000), 99'999'999);
    EXPECT_EQ(collect(-DAY / 1000), 99'999'999) << "a clock that was set back takes nothing away";
}

// Two servers on one file: each has to see what the other has settled since.
TEST_F(GameServerTest, SharesItsFileWithASecondServer) {
    Start();
    client.Login();
    // The second server gets the same folder and clock but another seed.
    server::GameOptions options = OptionsIn(folder);
    options.clock = [this] { return now.load(); };
    options.seed = 2;
    // Adds one chip to the account that was read for this call. If a server worked on a stale
    // copy, chips given by the other would vanish.
    options.topics.push_back({{{900'001, "GIVE_CHIP", [](server::Call& call) {
                                    call.account.freeChips += 1;
                                    return server::Record();
                                }}}});
    // The first server has to know the added operation too, so it is started again with the same
    // topics.
    topics = options.topics;
    Start();
    const GameServer second(options);
    const auto give = [&](const std::string& address) {
        // A copy of the logged-in client. It must not log in again, or it would end the connection
        // that the other thread is using.
        TestClient giver = client;
        giver.address = address;
        for (int i = 0; i < 50; ++i) giver.Ask(GameRequestCode::ID{900'001});
    };
    std::thread other([&] { give(second.address()); });
    give(server->address());
    other.join();
    // A million at the start and 50 from each server.
    EXPECT_EQ(client.Ask(GET_MY_DATA).Get<JsonDictionary>("core").Get<std::int64_t>("free"), 1'000'100);
}

TEST_F(GameServerTest, NamesADamagedFile) {
    Start();
    client.Login();
    server.reset();
    const std::string file = folder / "players.db";
    {
        // Opened for reading as well as writing, since writing alone would empty the file. The
        // first two blocks of 4096 bytes stay whole, so it still looks like a database and the
        // damage shows only when the content is examined.
        std::fstream stream(file, std::ios::binary | std::ios::in | std::ios::out);
        for (int page = 2; page < 20; ++page) stream.seekp(page * 4096) << std::string(300, 'x');
    }
    try {
        Start();
        FAIL() << "a damaged file was taken";
    } catch (const std::exception& error) {
        // The message has to contain the path, so whoever runs the server knows which file to
        // replace.
        EXPECT_THAT(error.what(), testing::HasSubstr(file));
    }
}

// ---- Callers who mean no good

class Connection {
public:
    explicit Connection(const std::string& address) {
        sockaddr_in to{};
        to.sin_family = AF_INET;
        // Takes the digits after the last colon of the address as the port and ignores the host,
        // as the server is on this machine.
        to.sin_port = htons(static_cast<std::uint16_t>(std::stoi(address.substr(address.rfind(':') + 1))));
        to.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        EXPECT_EQ(connect(socket_, reinterpret_cast<const sockaddr*>(&to), sizeof(to)), 0);
    }
    Connection(const Connection&) = delete;
    Connection& operator=(const Connection&) = delete;
    ~Connection() { close(socket_); }

    bool Write(std::string_view text) const {
        // MSG_NOSIGNAL turns writing to a closed connection into a plain false. Without it the
        // signal would end the whole test program.
        return send(socket_, text.data(), text.size(), MSG_NOSIGNAL) == std::ssize(text);
    }
    std::string Read() const {
        // Reads once and at most 100 bytes, which is plenty for the status line. A failed read
        // gives -1, which is raised to 0 and so becomes an empty text.
        std::string text(100, 0);
        text.resize(
            static_cast<std::size_t>(std::max<ssize_t>(0, recv(socket_, text.data(), text.size(), 0))));
        return text;
    }

private:
    int socket_ = socket(AF_INET, SOCK_STREAM, 0);
};

TEST_F(GameServerTest, ServesOthersWhileSomeAreSlow) {
    Start();
    // The server hears a slow one for five seconds. On a busy machine one quick answer is proof enough.
    bool isQuick = false;
    for (int i = 0; i < 10 && !isQuick; ++i) {
        // A list, since its elements stay where they were built and Connection can be neither
        // copied nor moved. All are closed at the end of each round.
        std::list<Connection> slow;
        for (int j = 0; j < 20; ++j)
            slow.emplace_back(server->address()).Write("POST /game/gameService HTTP/1.1\r\n");
        const auto before = std::chrono::steady_clock::now();
        client.Login();
        // Had the login waited for even one of the slow ones, it would have taken five seconds and
        // not less than three.
        isQuick = std::chrono::steady_clock::now() - before < std::chrono::seconds(3);
    }
    EXPECT_TRUE(isQuick);
}

TEST_F(GameServerTest, EndsCallsWithoutEnd) {
    Start();
    // Each row begins a call properly and then repeats one part without end. In the second, 1000
    // is the hexadecimal length of a chunk, 4096 bytes.
    const struct {
        const char* name;
        const char* head;
        std::string part;
    } rows[] = {
        {"headers", "POST /game/gameService HTTP/1.1\r\n", "a: " + std::string(4000, 'b') + "\r\n"},
        {"chunks", "POST /game/gameService HTTP/1.1\r\nTransfer-Encoding: chunked\r\n\r\n",
         "1000\r\n" + std::string(4096, 'b') + "\r\n"},
    };
    for (const auto& row : rows) {
        const Connection connection(server->address());
        connection.Write(row.head);
        int parts = 0;
        while (parts < 5000 && connection.Write(row.part)) ++parts;
        // Writing fails once the server has hung up. Five thousand parts would be about 20 MB, so
        // it has to give up well before.
        EXPECT_LT(parts, 5000) << row.name;
    }
    // Both heads can be judged by themselves. The answer has to come although the announced body
    // never does.
    for (const auto& [head, status] :
         {std::pair(
              "POST /game/gameService HTTP/1.1\r\nContent-Type: multipart/form-data; boundary=x\r\n\r\n",
              "415"),
          std::pair("PUT /anything HTTP/1.1\r\nTransfer-Encoding: chunked\r\n\r\n", "404")}) {
        const Connection connection(server->address());
        connection.Write(head);
        EXPECT_THAT(connection.Read(), testing::HasSubstr(status));
    }
    // After all that an ordinary player must still get in.
    client.Login();
}

TEST(PatientStream, WaitsOnlySoLongForAWholeCall) {
    int ends[2];
    ASSERT_EQ(socketpair(AF_UNIX, SOCK_STREAM, 0, ends), 0);
    // Sends a byte every ten milliseconds, so a limit that started anew with each byte would never
    // be reached. The loop ends when the other end is closed.
    std::thread dripping([&] {
        while (send(ends[1], "x", 1, MSG_NOSIGNAL) == 1)
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
    });
    {
        // The 200 milliseconds are for the whole call, however many reads it takes.
        server::PatientStream stream(ends[0], {1000, std::chrono::milliseconds(200)}, [] { return false; });
        char byte = 0;
        int count = 0;
        while (stream.read(&byte, 1) == 1) ++count;
        // Twenty bytes in 200 milliseconds at ten each, and the one that is there at the start. A
        // slow machine can only make it fewer.
        EXPECT_LE(count, 21);
    }
    // Has to come before the join: the thread stops only when sending fails.
    close(ends[0]);
    dripping.join();
    close(ends[1]);
}

TEST_F(GameServerTest, UnpacksOnlyWhatACallCanBe) {
    Start();
    client.Login();
    EXPECT_FALSE(client.Refusal(SEND_CLIENT_LOG, R"({"title": ")" + std::string(1'000'000, 'x') + "\"}"))
        << "a long report";

    const ServerSettings settings = ServerSettings::Load(folder / "settings.json");
    // One hundred MiB of the same letter, which pack into a tiny part of that. The size of the
    // call as it arrives therefore says nothing, and the limit has to apply while unpacking.
    const std::string bomb = CipherManager::Encrypt(
        ZipUtil::GZipCompress(R"({"core": ")" + std::string(100 << 20, 'x') + "\"}"), settings.commonKey, 0);
    std::string form = "data=";
    // In form data a plus sign stands for a space, so the ones in the encrypted text have to be
    // written as %2B.
    for (const char c : bomb) form += c == '+' ? "%2B" : std::string(1, c);
    try {
        // Reads the call without a server in between, so the test sees the reason itself and not
        // just a refusal.
        const server::Envelope envelope(form, settings);
        FAIL() << "a call of 100 MB was unpacked";
    } catch (const server::Envelope::Unreadable& error) {
        EXPECT_THAT(error.what(), testing::HasSubstr("too large"));
    }
}

TEST_F(GameServerTest, GivesWhatALinkNamesOnce) {
    Start();
    client.Login();
    // The order counts: an unknown item and a link without one give nothing, WELCOME gives its
    // present the first time and nothing the second.
    for (const auto& [link, isGiven] :
         {std::pair(R"({"itemID": "NOTHING"})", false), std::pair(R"({"isGiftBox": false})", false),
          std::pair(R"({"itemID": "WELCOME"})", true), std::pair(R"({"itemID": "WELCOME"})", false)}) {
        EXPECT_EQ(client.Ask(GET_GIFT_LINK_ITEM, link).Get<bool>("success"), isGiven) << link;
    }
    for (int i = 0; i < 2; ++i) client.Ask(GET_SPECIAL_GIFT);
    // The million of a new player and five million from the link, although the gifts are fetched
    // twice.
    EXPECT_EQ(FreeChips(), 6'000'000);
}

TEST_F(GameServerTest, FailsOnDemand) {
    Start();
    client.Login();
    server::GameService& game = server->game();
    // Made-up failures of the protocol come with status 200 and a code, 0 unless one is named:
    // error:14:3 gives 14. HTTP failures carry no answer, which the test notes as -1, and a cut
    // connection has no status either.
    const struct {
        const char* kind;
        std::int32_t status;
        std::int32_t error;
    } rows[] = {
        {"error", 200, 0},    {"error:14:3", 200, 14}, {"maintenance", 200, 12},
        {"http500", 500, -1}, {"http404", 404, -1},    {"cut", 0, -1},
    };
    for (const auto& row : rows) {
        game.Fail("GET_MY_DATA", row.kind);
        const auto answer = client.Send(client.Write(GET_MY_DATA));
        EXPECT_EQ(client.status, row.status) << row.kind;
        const JsonDictionary error = answer ? answer->Get<JsonDictionary>("error") : JsonDictionary();
        EXPECT_EQ(error.GetValueOrDefault("code", -1), row.error) << row.kind;
        // Without a count the failure is used up by one call, so the next has to succeed.
        EXPECT_FALSE(client.Refusal(GET_MY_DATA)) << row.kind << " goes on after the one call";
    }

    // With a count of 3 every third call fails, and it goes on until it is called off with none.
    // That makes the course two good calls and a bad one, twice.
    game.Fail("ALL", "error", 3);
    std::string course;
    for (int i = 0; i < 6; ++i) course += client.Refusal(GET_CURRENT_STAGE_EVENT) ? '!' : '.';
    EXPECT_EQ(course, "..!..!");
    game.Fail("ALL", "none");
    EXPECT_FALSE(client.Refusal(GET_CURRENT_STAGE_EVENT));

    // Downloads have no operation code, so they are addressed by a name of their own.
    game.Fail("BUCKET", "http500", 1);
    client.Download("/json/android/default/game/gameParam.json");
    EXPECT_EQ(client.status, 500);

    // A delayed call is still answered properly, just not before the second has passed.
    game.Fail("GET_MY_DATA", "delay:1");
    const auto before = std::chrono::steady_clock::now();
    client.Ask(GET_MY_DATA);
    EXPECT_GE(std::chrono::steady_clock::now() - before, std::chrono::seconds(1));
    game.Fail("GET_MY_DATA", "delay:100");
    // Sends through a copy, so the thread does not write the status and answer into the client of
    // the test.
    std::thread waiting([&] { TestClient(client).Send(client.Write(GET_MY_DATA)); });
    // Gives the call time to arrive, or the server might be gone before there is anything to
    // interrupt.
    std::this_thread::sleep_for(std::chrono::milliseconds(100));
    server.reset();  // does not wait for the hundred seconds
    waiting.join();

    Start();
    // A misspelt operation or kind has to be reported at once; a failure that silently never
    // happens would make a test pass for nothing.
    EXPECT_ANY_THROW(server->game().Fail("GET_MY_DATE", "cut"));
    EXPECT_ANY_THROW(server->game().Fail("GET_MY_DATA", "explode"));
}

TEST_F(GameServerTest, AnswersSeveralCallsAtOnce) {
    Start();
    client.Login();
    // Mixes two plain questions with an unknown code and a login.
    const auto answer = client.Send(
        client.WriteCombined({GET_CURRENT_STAGE_EVENT, GameRequestCode::ID{999}, LOGIN, GET_CONFIG}));
    ASSERT_TRUE(answer);
    // Kept in a variable of its own because the loop walks through values that belong to it.
    const JsonValue results = answer->Get<JsonValue>("resultList");
    std::string course;
    for (const JsonValue& result : results.items()->values) {
        course += result.entries()->Find("code")->ToText() + (result.entries()->Find("error") ? "! " : " ");
    }
    // Each call gets its own result in the order asked, and a failed one does not keep those after
    // it from being answered.
    EXPECT_EQ(course, "54 999! 2! 15 ") << "neither unknown calls nor transactions can be combined";
}

TEST_F(GameServerTest, OpensAnEventWhileItRuns) {
    // Works on a copy, so the stage added below never reaches the data of the project.
    data = folder / "data";
    std::filesystem::copy(SOURCE_ROOT "/server/data", data, std::filesystem::copy_options::recursive);
    // The stream is a temporary and closes at the end of the statement, so the file is complete
    // before the server reads it.
    std::ofstream(data / "stage/stageData.rows/test.json") << R"([{"stageID": "E1", "eventID": "EVENT_0017",
        "missions": [{"slotID": "SLOT_FAFNIR_01", "bet": "BET_SMALL", "mission": {"type": 1, "threshold": 9}}]}])";
    Start();
    client.Login();
    const auto enter = [&] { return client.Ask(STAGE_START, R"({"id": "E1", "missionIndex": 0})"); };
    const auto isEnded = [&](const std::string& play, int number) {
        const std::string update = R"({{"playID": "{}", "spins": 1, "number": {}}})";
        // The format is put together from a variable, which fmt accepts only when told that it is
        // to be checked at run time.
        return client.Ask(PLAY_UPDATE, fmt::format(fmt::runtime(update), play, number))
            .Get<bool>("isEventEnded");
    };
    const std::string play = enter().Get<std::string>("playID");
    // The event runs for ten days from the start of the clock. One millisecond before the end it
    // is open, and at the end itself it is over, also for a play that began in time.
    now += 10 * DAY - 1;
    EXPECT_FALSE(isEnded(play, 1));
    now += 1;
    EXPECT_TRUE(isEnded(play, 2));
    EXPECT_EQ(enter().Get<std::int64_t>("restrictionCode"), 1);
    // 36 days after the first start the event begins again, which is why its end is expected ten
    // days from now.
    now += 26 * DAY;
    EXPECT_TRUE(enter().Get<bool>("playEnable")) << "the second round";

    const auto events = client.Ask(GET_CURRENT_STAGE_EVENT).Get<JsonList<JsonDictionary>>("eventList");
    ASSERT_EQ(events.size(), 3U);
    EXPECT_EQ(events[0].Get<std::int64_t>("endDate"), now + 10 * DAY);
    // Whichever way a player comes in, the answer has to bring the calendar along.
    for (const auto login : {USER_LOGIN, CREATE_ACCOUNT, LOGIN}) {
        const auto terms = client.Ask(login, R"({"token": ""})").Get<JsonDictionary>("schedules");
        EXPECT_TRUE(terms.ContainsKey("TERM_SEASON_ANNIVERSARY_3RD")) << EnumName(login);
    }
}

TEST_F(GameServerTest, AnnouncesNoticesAndMaintenance) {
    Start();
    EXPECT_FALSE(client.Ask(NOTICE_INFO).Get<bool>("enable"));
    server->game().Announce("Hello");
    EXPECT_EQ(client.Ask(NOTICE_INFO).Get<std::string>("message"), "Hello");
    // Announced a second ahead, so the server still answers and can tell clients when it will end.
    server->game().AnnounceMaintenance({now + 1000, now + 2000});
    EXPECT_EQ(client.Ask(GET_MAINTENANCE_TIME).Get<JsonDictionary>("maintenance").Get<std::int64_t>("end"),
              now + 2000);
    // Half a second into the maintenance even the question about its time is refused.
    now += 1500;
    EXPECT_EQ(client.Refusal(GET_MAINTENANCE_TIME), ErrorCode::OnMaintenance);
    // Now a second past the end. The notice has to disappear by itself, with nobody calling it
    // off.
    now += 1500;
    EXPECT_FALSE(client.Ask(GET_MAINTENANCE_TIME).ContainsKey("maintenance"));
}

// In the player's language, one below the other.
TEST_F(GameServerTest, TellsOfEventsAndSalesWhileTheyRun) {
    using testing::HasSubstr;
    Start();
    client.Login();
    const auto notice = [&] { return client.Ask(NOTICE_INFO).Get<std::string>("message"); };
    EXPECT_EQ(notice(), "") << "who has just begun can't play at the event";
    // Stage 4 is far enough to enter the event, so the same question now brings its notice.
    server->game().Set("stage", 4);
    // The last day is named and not the moment of the end: ten days from January 1 end with the
    // 10th. The day is joined to the month by a space that does not break.
    EXPECT_THAT(notice(), testing::AllOf(HasSubstr("Pirate Treasure\n"), HasSubstr("Jan.\u00A010 (UTC)")));
    now += 10 * DAY;
    EXPECT_FALSE(client.Ask(NOTICE_INFO).Get<bool>("enable")) << "it has ended";

    // January 20, when both another event and a sale of chips are running.
    now += 9 * DAY;
    constexpr int GERMAN = 5;
    client.Ask(SAVE_CONFIG, fmt::format(R"({{"lang": {}}})", GERMAN));
    server->game().Announce("Hello");
    // What was announced by hand comes first, then the event, then the sale, each set off by an
    // empty line.
    EXPECT_THAT(notice(), testing::AllOf(testing::StartsWith("Hello\n\n"),
                                         HasSubstr("22.\u00A0Januar (UTC)\n\nChips\n"),
                                         testing::EndsWith("21.\u00A0Januar (UTC)")));
    // The page is opened without a login, so it can't follow the player's German and is in
    // English.
    EXPECT_THAT(client.Download("/game/fans"), HasSubstr("Last day: Jan.\u00A022 (UTC)"));
}

TEST_F(GameServerTest, TellsOfNoSaleOnceAllSalesHaveEnded) {
    data = folder / "data";
    std::filesystem::copy(SOURCE_ROOT "/server/data", data, std::filesystem::copy_options::recursive);
    // The texts are looked for beside the data, which now lies elsewhere. The target is made
    // absolute because a relative link would be followed from the temporary folder.
    std::filesystem::create_directory_symlink(std::filesystem::absolute(SOURCE_ROOT "/server/messages"),
                                              folder / "messages");
    now += 19 * DAY;  // chips are on sale
    Start();
    client.Login();
    EXPECT_TRUE(client.Ask(NOTICE_INFO).Get<bool>("enable"));
    // Adds a row to the calendar by which selling stopped on January 1, before the sale that was
    // running a moment ago. It takes a new start to be read.
    std::ofstream(data / "term/calendar.rows/end.json")
        << R"([{"termID": "TERM_PURCHASE_STOP", "start": "2026-01-01"}])";
    Start();
    client.Login();
    EXPECT_FALSE(client.Ask(NOTICE_INFO).Get<bool>("enable"));
}

TEST_F(GameServerTest, ShowsBrowsersWhatAPlayerHasShared) {
    Start();
    // The title is decoded from the address first and then escaped for the page, so %27 ends up as
    // &#39;. The feedID has to be in the page too, to be passed on.
    EXPECT_THAT(
        client.Download("/game/gift?feedID=1_2&title=Ann%27s%20win"),
        testing::AllOf(testing::HasSubstr("<h1>Ann&#39;s win</h1>"), testing::HasSubstr("feedID=1_2")));
}

TEST_F(GameServerTest, KeepsSettingsFlagsAndReports) {
    // Debug operations are allowed because DEBUG_SAVE is used near the end.
    Start(true);
    client.Login();
    client.Ask(SAVE_CONFIG, R"({"lang": 3, "isSE": true, "masterVolume": 250, "skipBonus": true})");
    const auto flags = [&] { return client.Ask(GET_MY_DATA).Get<JsonDictionary>("flag").ToJSON(); };
    const std::string none = flags();
    // Flags that a client may not set, and one index beyond the list, are passed over without an
    // error, as clients send several at a time.
    client.Ask(FLAG_CHECK, R"({"indexes": [860, 862, 500, 99999]})");
    EXPECT_EQ(flags(), none) << "a client gave itself the rights of an administrator";
    client.Ask(FLAG_CHECK, R"({"indexes": [110]})");
    const std::string welcomed = flags();
    EXPECT_NE(welcomed, none);
    client.Ask(FLAG_CHECK, R"({"indexes": [851]})");
    EXPECT_NE(flags(), welcomed);

    // Both steps at once: the restart shows that the flags were stored, the new day that only 851
    // is taken back while 110 stays.
    now += DAY;
    Start(true);
    EXPECT_EQ(flags(), welcomed) << "the marks of a day end with it, the others stay";
    const JsonDictionary settings = client.Ask(GET_CONFIG);
    EXPECT_EQ(settings.Get<std::int64_t>("lang"), 3);
    // The 250 sent above was cut down to the highest volume and not refused.
    EXPECT_EQ(settings.Get<std::int64_t>("masterVolume"), 100);
    EXPECT_TRUE(settings.Get<bool>("skipBonus"));
    EXPECT_FALSE(settings.Get<bool>("isBGM"));

    client.Ask(DEBUG_SAVE, R"({"chip": 7, "freeGem": 8})");
    EXPECT_EQ(FreeChips(), 7);
    client.Ask(SEND_CLIENT_LOG, R"({"title": "first"})");
    client.Ask(SEND_CLIENT_LOG, R"({"title": "second"})");
    // The reports come oldest first.
    const auto logs = server->game().Logs(64);
    ASSERT_EQ(logs.size(), 2U);
    EXPECT_EQ(JsonDictionary(logs[1]).Get<std::string>("title"), "second");
}

TEST_F(GameServerTest, ServesTheBucket) {
    data = folder / "data";
    // Two kinds of tables: gameParam gets a row from a folder of its own, other is a single file.
    std::filesystem::create_directories(data / "game/gameParam.rows");
    std::ofstream(data / "game/gameParam.rows/a.json") << "[1]";
    std::ofstream(data / "game/other.json") << "[]";
    Start();
    const auto index = [&] {
        return JsonDictionary(client.Download("/json/android/default/jsonIndex/jsonIndex.json"));
    };
    const auto hash = [](const JsonDictionary& from, const char* table) {
        return from.Get<JsonDictionary>(table).Get<std::string>("hash");
    };
    const JsonDictionary before = index();
    const std::string table = client.Download("/json/android/default/game/gameParam.json");
    // Clients compare this hash with the table they have, so it has to be that of the very text
    // that is delivered.
    EXPECT_EQ(hash(before, "Json/game/gameParam"), CipherManager::GetHashStr(table));

    // Changed while the server runs. The index has to follow without a restart, but only for this
    // table, or clients would load everything again.
    std::ofstream(data / "game/other.json") << "[1]";
    const JsonDictionary after = index();
    EXPECT_EQ(hash(after, "Json/game/gameParam"), hash(before, "Json/game/gameParam"));
    EXPECT_NE(hash(after, "Json/game/other"), hash(before, "Json/game/other"));

    // The same tables through an ordinary call, for clients that can't reach the bucket. isText
    // decides between the text as it is and the parsed value under data.
    const auto fallback = [&](const std::string& path, const char* isText) {
        return client.Call(GET_JSON_DATA, R"({"filePath": ")" + path + R"(", "isText": )" + isText + "}");
    };
    EXPECT_EQ(fallback("android/default/game/gameParam", "true")
                  .Get<JsonDictionary>("result")
                  .Get<std::string>("text"),
              table);
    EXPECT_EQ(WriteJson(fallback("android/default/game/other", "false").Get<JsonDictionary>("result")),
              R"({"data":[1]})");
    // A path that climbs out of the folder is refused both here and as a download, since the
    // settings with the keys lie outside.
    EXPECT_TRUE(fallback("android/default/../../settings", "true").ContainsKey("error"));
    client.Download("/json/android/default/../settings.json");
    EXPECT_EQ(client.status, 404);
}

TEST(ServerSettings, AreDrawnOnceForThisUserOnly) {
    const TemporaryFolder folder;
    // Neither the file nor its folder exists yet, so loading has to create both.
    const ServerSettings first = ServerSettings::Load(folder / "new/settings.json");
    EXPECT_EQ(first.commonKey.size(), 100U);
    EXPECT_EQ(first.hashKey1.size(), 20U);
    EXPECT_NE(first.hashKey1, first.hashKey2);
    // The second time the keys come from the file. New ones would shut out each client that has
    // the old.
    EXPECT_EQ(ServerSettings::Load(folder / "new/settings.json").commonKey, first.commonKey);
    struct stat rights{};
    stat((folder / "new/settings.json").c_str(), &rights);
    // The file holds the keys, so nobody but its owner may read it.
    EXPECT_EQ(rights.st_mode & 0777, 0600U);

    std::ofstream(folder / "broken.json") << "{";
    // A file that can't be read has to stop the start. Drawing new keys in its place would quietly
    // overwrite those that clients use.
    EXPECT_ANY_THROW(ServerSettings::Load(folder / "broken.json"));
}

}  // namespace
