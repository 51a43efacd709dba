/*
 * Checks how a database file keeps up with changed table declarations, which changes are turned
 * down, and whether two results of one query can be read together. Start can be called repeatedly
 * within a test: the folder stays, so the next Database finds the rows of the one before, as after
 * a restart with a newer program. Only Declare compares a table with its declaration; Run and
 * Query then show what became of the old rows.
 */
#include "server/Database.h"

#include <gtest/gtest.h>

#include <optional>

#include "tests/engine/TemporaryFolder.h"

namespace {

struct Hats : testing::Test {
    // Opens the file like a server that knows the table with these columns.
    void Start(const std::string& columns) {
        // emplace destroys the previous Database before it opens the file again, so two of them
        // never hold it together.
        database.emplace(folder / "players.db");
        database->Declare("CREATE TABLE IF NOT EXISTS hat (account INTEGER PRIMARY KEY, id TEXT" + columns +
                          ")");
    }

    const engine::TemporaryFolder folder;
    std::optional<server::Database> database;
};

TEST_F(Hats, OfAnOlderFileGetNewColumns) {
    Start("");
    database->Run("INSERT INTO hat (account, id) VALUES (7, 'top')");
    // The second pass meets columns that are already there and has to leave them alone.
    for (int start = 0; start < 2; ++start) {
        Start(R"(, worn INTEGER DEFAULT 3, size INTEGER NOT NULL DEFAULT (-1), "order" INTEGER NOT NULL,
                 colour TEXT DEFAULT 'it''s (red), "or" so', band TEXT, feathers INTEGER REFERENCES hat)");
    }
    // NULL + 1 stays NULL in SQL, so the 1 expected below shows that the old row got 0 here; band
    // = '' likewise yields 1 only for an empty text.
    database->Run("UPDATE hat SET feathers = feathers + 1");
    auto row = database->Query(R"(SELECT id, worn, size, "order", colour, band = '', feathers FROM hat)");
    ASSERT_TRUE(row.Next());
    EXPECT_EQ(row.Text(0), "top");
    EXPECT_EQ(row.Int(1), 3);
    EXPECT_EQ(row.Int(2), -1);
    EXPECT_EQ(row.Int(3), 0);
    EXPECT_EQ(row.Text(4), R"(it's (red), "or" so)");
    EXPECT_EQ(row.Int(5), 1);
    EXPECT_EQ(row.Int(6), 1);
}

TEST_F(Hats, NeedATableOfTheirOwnForAnotherKey) {
    Start("");
    EXPECT_THROW(Start(", size INTEGER AS (length(id))"), std::exception);
    database->Declare("CREATE TABLE IF NOT EXISTS shelf (hat INTEGER PRIMARY KEY)");
    // IF NOT EXISTS alone would keep the old key without a word.
    EXPECT_THROW(database->Declare(
                     "CREATE TABLE IF NOT EXISTS shelf (hat INTEGER, room TEXT, PRIMARY KEY (hat, room))"),
                 std::exception);
}

TEST_F(Hats, CanBeReadWhileTheSameQueryIsOpen) {
    Start("");
    for (const char* const hat : {"bowler", "top"}) database->Run("INSERT INTO hat (id) VALUES (?)", hat);
    constexpr const char* AFTER = "SELECT account, id FROM hat WHERE account > ?";
    std::string pairs;
    // The accounts are 1 and 2. While the outer result stands at 1, the inner one starts after 1
    // and finds top; a shared cursor would lose the outer place.
    for (auto hats = database->Query(AFTER, 0); hats.Next();) {
        auto next = database->Query(AFTER, hats.Int(0));
        pairs += hats.Text(1) + (next.Next() ? " before " + next.Text(1) + ", " : " is the last");
    }
    EXPECT_EQ(pairs, "bowler before top, top is the last");
}

}  // namespace
