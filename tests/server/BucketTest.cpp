// The tables that a client finds, and the files they are made from.
#include "server/Bucket.h"

#include <gmock/gmock.h>

#include <fstream>

#include "tests/engine/TemporaryFolder.h"

using server::Bucket;
using testing::AllOf;
using testing::HasSubstr;

namespace {

// Writes table and message files into a temporary folder, opens a Bucket on its data directory and
// checks which texts it hands out. The messages lie beside data, not in it. An open Bucket takes
// up changed files when its index is asked for, and keeps what it had if one of them is faulty; a
// new Bucket throws in that case, which Error turns into text.
class BucketTest : public testing::Test {
protected:
    // Makes the directories on the way and replaces a file that is already there, which is how the
    // tests edit one.
    void Write(const std::filesystem::path& path, std::string_view text) {
        std::filesystem::create_directories((folder.path() / path).parent_path());
        std::ofstream(folder.path() / path) << text;
    }
    Bucket Open() const { return Bucket(folder.path() / "data"); }
    // The error of the start, or of the first look at a table; empty without one.
    std::string Error(const std::string& table = "") const {
        try {
            Open().Find(table);
            return "";
        } catch (const std::exception& error) {
            return error.what();
        }
    }

    engine::TemporaryFolder folder;
};

TEST_F(BucketTest, JoinsRowsOfSeveralFeatures) {
    // Joined by file name and not by time of writing: a, aa, b. The empty list of aa leaves no
    // stray comma, and the white space inside b is kept, which is why the expected text has line
    // breaks.
    Write("data/stage/stageData.rows/b.json", "[\n  {\"id\": 3}\n]\n");
    Write("data/stage/stageData.rows/a.json", "[{\"id\": 1}, {\"id\": 2}]");
    Write("data/stage/stageData.rows/aa.json", " [ ]\n");
    Bucket bucket = Open();
    const std::string joined = bucket.Find("stage/stageData")->text;
    EXPECT_EQ(joined, "[{\"id\": 1}, {\"id\": 2},\n  {\"id\": 3}\n]");
    // A part is not a table of its own.
    EXPECT_FALSE(bucket.Find("stage/stageData.rows/a"));

    Write("data/stage/stageData.rows/c.json", "[{\"id\": 4}]");
    EXPECT_EQ(bucket.Find("stage/stageData")->text, joined)
        << "the hash that the client was told is of this text";
    // Asking for the index is what makes the Bucket look at the files again. From here on the
    // table has the fourth row, and its hash is the one in the index.
    const std::string index = bucket.Find("jsonIndex/jsonIndex")->text;
    const auto table = bucket.Find("stage/stageData");
    EXPECT_THAT(table->text, HasSubstr("4"));
    EXPECT_THAT(index, HasSubstr(table->hash));

    // An object where a list of rows is expected. A Bucket that starts now names the file in its
    // error, while the open one goes on with its old index and table.
    Write("data/stage/stageData.rows/d.json", "{}");
    EXPECT_THAT(Error(), HasSubstr("stage/stageData.rows/d.json"));
    EXPECT_EQ(bucket.Find("jsonIndex/jsonIndex")->text, index);
    EXPECT_EQ(bucket.Find("stage/stageData"), table);
}

// A slip of whoever edits them must not keep players out, nor reach those who play.
TEST_F(BucketTest, GoesOnWithTheTablesOfBeforeWhileOneIsFaulty) {
    Write("data/game/gameParam.json", "[1]");
    Write("messages/eng/slot.yaml", "game: { SPIN: Spin }");
    Write("messages/ger/slot.yaml", "game: { SPIN: Drehen }");
    Bucket bucket = Open();
    const auto german = [&] { return bucket.Find("Message/MessageData_game_ger")->text; };
    const std::string index = bucket.Find("jsonIndex/jsonIndex")->text, texts = german();
    // Each slip is written, must change nothing, and is then put right, which must change the
    // index. They are a list cut off, an empty file, and a message name that the English file does
    // not have.
    const struct {
        const char *file, *faulty, *right;
    } slips[] = {{"data/game/gameParam.json", "[1, 2", "[1, 2]"},
                 {"data/game/gameParam.json", "", "[1, 2, 3]"},
                 {"messages/ger/slot.yaml", "game: { SPNI: Drehen }", "game: { SPIN: Dreh }"}};
    std::string before = index;
    for (const auto& slip : slips) {
        Write(slip.file, slip.faulty);
        EXPECT_EQ(bucket.Find("jsonIndex/jsonIndex")->text, before) << slip.faulty;
        EXPECT_EQ(german(), texts);
        Write(slip.file, slip.right);
        const std::string after = bucket.Find("jsonIndex/jsonIndex")->text;
        EXPECT_NE(after, before) << slip.right;
        // The next slip has to leave this newer state alone, not the one from the beginning.
        before = after;
    }
    // The closing quote matters: without it the old "Drehen" would match as well.
    EXPECT_THAT(german(), HasSubstr("Dreh\""));
}

TEST_F(BucketTest, NamesTheFilesOfAMessageThatCannotBe) {
    Write("data/game/gameParam.json", "[]");
    Write("messages/eng/slot.yaml", "game: { SPIN: Spin }");
    Write("messages/ger/slot.yaml", "game: { SPIN: Drehen }");
    EXPECT_EQ(Open().Find("Message/MessageData_game_ger")->text,
              R"([{"id":1,"name":"SPIN","ger":"Drehen"}])");
    // A message without a translation is no error; the English text takes its place.
    Write("messages/ger/slot.yaml", "game: { SPIN: }");  // still to be translated
    EXPECT_EQ(Open().Find("Message/MessageData_game_ger")->text, R"([{"id":1,"name":"SPIN","ger":"Spin"}])");

    // The same message in two English files: the error names both, so that one can be chosen.
    Write("messages/eng/lobby.yaml", "game: { SPIN: Turn }");
    EXPECT_THAT(Error(), AllOf(HasSubstr("SPIN"), HasSubstr("eng/lobby.yaml"), HasSubstr("eng/slot.yaml")));
    // A group that is not known is reported with its file, and so is, further down, a German
    // message without an English one.
    Write("messages/eng/lobby.yaml", "gmae: { STOP: Stop }");
    EXPECT_THAT(Error(), AllOf(HasSubstr("gmae"), HasSubstr("eng/lobby.yaml")));
    Write("messages/eng/lobby.yaml", "game: { STOP: Stop }");
    Write("messages/ger/lobby.yaml", "game: { STPO: Halt }");
    EXPECT_THAT(Error("Message/MessageData_game_ger"), AllOf(HasSubstr("STPO"), HasSubstr("ger/lobby.yaml")));
}

}  // namespace
