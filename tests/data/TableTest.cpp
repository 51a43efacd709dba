// How a table comes to the client: from where, how often, and what happens when it cannot be read.
#include "data/GameDataManager.h"
#include "tests/data/DataTest.h"

namespace Kd521 {
namespace {

using enum GameRequestCode::ID;
using testing::ElementsAre;

// The key in tables and the name that downloads shows are the same text, so one constant serves
// both.
constexpr const char* PATH = "game/gameParam";

class Table : public DataTest {
protected:
    // Doubled braces are fmt's way to write a plain one: Rows(1) gives [{"type": "CHIPS_MAX",
    // "value": 1}].
    static std::string Rows(int value) {
        return fmt::format(R"([{{"type": "CHIPS_MAX", "value": {}}}])", value);
    }
    static int Value() { return GameDataManager::GetParam(GameParamType::ID::CHIPS_MAX); }

    // The same device at the next start of the game.
    void StartAgain() {
        // The index has to go as well as the table's manager, or the next start would not ask for
        // it again. The caches are saved before LocalDataManager is opened anew on the same
        // storage, so what was kept is read back. Clearing downloads leaves in it what this start
        // alone has fetched.
        JsonIndexDataManager::instance()->object().DestroyNow();
        GameDataManager::instance()->object().DestroyNow();
        LocalDataManager::SaveJsonCaches();
        LocalDataManager::Use(storage, "0123456789abcdefghij");
        downloads.clear();
        Load<GameDataManager>();
    }
};

TEST_F(Table, IsLoadedAgainOnlyInAnotherVersion) {
    // The text begins with a UTF-8 byte order mark, which has to be skipped before the JSON can be
    // read.
    tables[PATH] = "\xEF\xBB\xBF" + Rows(1);
    EXPECT_EQ(Value(), 0);
    Load<GameDataManager>();
    EXPECT_EQ(Value(), 1);
    EXPECT_THAT(downloads, ElementsAre("jsonIndex/jsonIndex", PATH));

    // Nothing has changed on the server, so the index is fetched and the value 1 comes from the
    // device's own storage.
    StartAgain();
    EXPECT_EQ(Value(), 1);
    EXPECT_THAT(downloads, ElementsAre("jsonIndex/jsonIndex"));

    tables[PATH] = Rows(2);
    StartAgain();
    EXPECT_EQ(Value(), 2);

    tables.erase(PATH);  // what the index does not list stays as it was
    StartAgain();
    EXPECT_EQ(Value(), 2);
    EXPECT_THAT(downloads, ElementsAre("jsonIndex/jsonIndex"));
}

TEST_F(Table, ComesFromTheGameServerWhenTheBucketFails) {
    // This is no JSON, so the download itself succeeds but its text cannot be read.
    tables[PATH] = "cut";
    script = [](const Call& call) {
        EXPECT_EQ(call.param.Get<std::string>("filePath"), "android/default/game/gameParam");
        EXPECT_TRUE(call.param.Get<bool>("isText"));
        // The server wraps the table as a string, not as nested JSON: {"result": {"text":
        // "[...]"}}.
        JsonConverter text;
        text.Add("text", Rows(7));
        JsonConverter answer;
        answer.Add("result", text);
        return answer.ToJSON();
    };
    Load<GameDataManager>();
    EXPECT_EQ(Value(), 7);
    // The bucket is tried four times before a single GET_JSON_DATA goes to the game server.
    EXPECT_THAT(downloads, ElementsAre("jsonIndex/jsonIndex", PATH, PATH, PATH, PATH));
    EXPECT_THAT(Codes(), ElementsAre(GET_JSON_DATA));
}

// Networks with a log-in page answer every address with it, and a server can be wrong as well.
TEST_F(Table, UnreadableTextsAreNeitherUsedNorKept) {
    tables[PATH] = Rows(1);
    Load<GameDataManager>();
    // With an error from the game server too, neither source can deliver, and the 1 from the first
    // start must survive.
    script = [](const Call&) { return R"({"error": {"code": 7, "reaction": 4}})"; };
    const LogCatcher log;
    // Three ways to be unreadable: no JSON at all, an object where a list is due, and a list whose
    // entry is not an object.
    for (const char* const text : {"<html>Please log in</html>", "{}", R"(["no row"])"}) {
        tables[PATH] = text;
        StartAgain();
        EXPECT_EQ(Value(), 1) << text;
    }
    tables[PATH] = Rows(2);
    StartAgain();
    EXPECT_EQ(Value(), 2);

    // Here the kept text is the broken one. StartAgain saves it and reads it back, and although
    // the server still has the same table, it must be fetched again: PATH stands in downloads once
    // more.
    JsonTextParam damaged;
    damaged.set_text("[{");
    LocalDataManager::SetJsonTextParam("Json/game/gameParam", damaged);
    StartAgain();
    EXPECT_EQ(Value(), 2);
    EXPECT_THAT(downloads, ElementsAre("jsonIndex/jsonIndex", PATH));
}

TEST_F(Table, TheIndexIsAskedForUntilItIsThere) {
    tables = {{"jsonIndex/jsonIndex", "cut"}, {PATH, Rows(1)}};
    script = [](const Call&) { return R"({"error": {"code": 7, "reaction": 4}})"; };
    const LogCatcher log;
    const auto index = Add<JsonIndexDataManager>();
    for (int i = 0; i < 30; ++i) Frame();
    EXPECT_FALSE(index->isComplete());
    // Without a text of its own in tables the index is served as in the other tests. The tap on
    // the error window's button then lets the loading go on.
    tables.erase("jsonIndex/jsonIndex");
    Tap("ui_000_045");
    EXPECT_TRUE(Until([&] { return index->isComplete(); }));
}

TEST_F(Table, ReloadsFromTheBeginning) {
    tables[PATH] = Rows(1);
    const auto manager = Load<GameDataManager>();
    tables[PATH] = Rows(2);
    // The index is renewed first and waited for, because it tells the manager that the table has
    // changed. Reloading the manager alone could find its old version still valid.
    JsonIndexDataManager::ReloadDic();
    EXPECT_TRUE(Until([] { return JsonIndexDataManager::IsComplete(); }));
    manager->Reload();
    // Reload drops the old rows at once, so until the new ones are there a parameter reads as 0,
    // not as the former 1.
    EXPECT_EQ(Value(), 0);
    Frame();
    manager->Reload();  // while it is loading
    EXPECT_TRUE(Until([] { return GameDataManager::IsComplete(); }));
    EXPECT_EQ(Value(), 2);

    // A second manager is refused: Add returns an empty reference and the first stays the
    // instance.
    const auto second = Add<GameDataManager>();
    EXPECT_FALSE(second);
    EXPECT_EQ(GameDataManager::instance(), manager);
}

TEST_F(Table, ParametersHaveTheirReadersDefaults) {
    using enum GameParamType::ID;
    // The type of the default chooses how a value is read. 999999999999 does not fit into 32 bits
    // and needs the std::int64_t default to come through whole.
    tables[PATH] = R"([{"type": "CHIPS_MAX", "value": 999999999999}, {"type": "LOADING_BG", "value": "sea"},
                       {"type": "RANK_MAX", "value": "none"}, {"type": "LONG_TIME_SPIN_LOG_THRESHOLD", "value": 2.5},
                       {"type": "RANK_MAX", "value": 5}, {"type": "ENABLE_GET_GAME_SETTING", "value": 0}])";
    Load<GameDataManager>();
    EXPECT_EQ(GameDataManager::GetParam(CHIPS_MAX, std::int64_t{1}), 999'999'999'999);
    EXPECT_EQ(GameDataManager::GetParam(LOADING_BG, std::string("land")), "sea");
    EXPECT_EQ(GameDataManager::GetParam("LONG_TIME_SPIN_LOG_THRESHOLD", 20.0F), 2.5F);
    EXPECT_EQ(GameDataManager::GetParam(RANK_MAX, 7), 0);  // the first row counts, and it is no number
    // A missing row gives the default, unlike the unreadable one above, which gives 0 and not 7.
    EXPECT_EQ(GameDataManager::GetParam(PUT_TRAP_GEMS, 30), 30);
    std::int32_t kept = 9;
    EXPECT_FALSE(GameDataManager::GetValueOrDefault(PUT_TRAP_GEMS, kept));
    EXPECT_EQ(kept, 9);
    // ENABLE_GET_GAME_SETTING is 0, so the server is not asked for parameters.
    EXPECT_TRUE(calls.empty());
}

TEST_F(Table, ParametersOfTheServerReplaceTheFile) {
    using enum GameParamType::ID;
    // The 1 turns on the question to the server. A usable list replaces all rows of the file:
    // RANK_MAX falls from 5 to 0 because the first answer does not name it. Answers without such a
    // list leave the file's rows in force.
    tables[PATH] = R"([{"type": "ENABLE_GET_GAME_SETTING", "value": 1}, {"type": "RANK_MAX", "value": 5}])";
    const struct {
        const char* answer;
        int rankMax;
        int levelCap;
    } rows[] = {
        {R"({"result": {"data": [{"type": "LEVEL_CAP", "value": 8}]}})", 0, 8},
        {R"({"result": {}})", 5, 0},
        {R"({"result": {"data": "nonsense"}})", 5, 0},
        {R"({"error": {"code": 7, "reaction": 4}})", 5, 0},
    };
    const LogCatcher log;
    for (const auto& row : rows) {
        script = [&](const Call&) { return row.answer; };
        Load<GameDataManager>();
        EXPECT_EQ(GameDataManager::GetParam(RANK_MAX), row.rankMax) << row.answer;
        EXPECT_EQ(GameDataManager::GetParam(LEVEL_CAP), row.levelCap) << row.answer;
        // The manager must be gone before the next round, since a second one beside it would be
        // refused.
        GameDataManager::instance()->object().DestroyNow();
    }
}

}  // namespace
}  // namespace Kd521
