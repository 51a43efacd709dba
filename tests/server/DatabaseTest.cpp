#include "server/Database.h"

#include <gtest/gtest.h>

#include "tests/engine/TemporaryFolder.h"

TEST(Database, GivesTheTableOfAnOlderFileItsNewColumns) {
    const engine::TemporaryFolder folder;
    server::Database database(folder / "players.db");
    database.Declare("CREATE TABLE IF NOT EXISTS hat (account INTEGER PRIMARY KEY, id TEXT)");
    database.Run("INSERT INTO hat (account, id) VALUES (7, 'top')");
    for (int start = 0; start < 2; ++start) {
        database.Declare(
            "CREATE TABLE IF NOT EXISTS hat (account INTEGER PRIMARY KEY, id TEXT, worn INTEGER DEFAULT 3, "
            "band TEXT)");
    }
    auto row = database.Query("SELECT id, worn, band FROM hat WHERE account = 7");
    ASSERT_TRUE(row.Next());
    EXPECT_EQ(row.Text(0), "top");
    EXPECT_EQ(row.Int(1), 3);
    EXPECT_EQ(row.Text(2), "");
}
