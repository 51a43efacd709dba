// Scripts, played by the program itself.
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <csignal>
#include <cstdio>
#include <filesystem>
#include <fstream>

#include "engine/art/Bitmap.h"
#include "tests/engine/TemporaryFolder.h"

namespace {

using testing::HasSubstr;

// Runs the real program in a process of its own and judges it by its output and its exit status.
// Each test has its own folder, but the calls of Play within a test share the data in it, so a
// later run finds what an earlier one has left.
class DriverTest : public testing::Test {
protected:
    struct Run {
        std::string output;
        int status = 0;
    };

    // Relative, as the names of folders above may hold an apostrophe.
    const std::string program_ =
        (std::filesystem::relative("/proc/self/exe").parent_path() / "game").string();

    Run Play(const std::string& script, const std::string& options = "") {
        std::ofstream(folder_.path() / "script") << script;
        // The options come last, so that a test can name another --scene or --data than the ones
        // given here. Errors are sent into the same stream as the output, in the order in which
        // they are written.
        const std::string command =
            fmt::format("'{0}' --headless --scene Room --data {1}/data --script {1}/script {2} 2>&1",
                        program_, folder_.path().string(), options);
        Run run;
        FILE* pipe = popen(command.c_str(), "r");
        // Reads until the program closes its end, as pclose only waits for the exit and would lose
        // the rest of the output.
        char part[4096];
        while (const std::size_t length = fread(part, 1, sizeof(part), pipe)) run.output.append(part, length);
        run.status = WEXITSTATUS(pclose(pipe));
        return run;
    }

    engine::TemporaryFolder folder_;
};

TEST_F(DriverTest, PlaysAndLooks) {
    const std::string shot = folder_.path() / "shot.png";
    // Most of these commands print nothing when they succeed. The second sounds gives an empty
    // list, since the first has already told of the click; each expect looks at the output just
    // before it. The path of the picture is joined in from outside, because a raw string can't
    // hold a variable.
    const Run run = Play(R"(
# the player
scene
tap bell
sounds
sounds
tap "letter"
type Hello
key Return
type you
show desk/letter
press off
show cover
release
until 0.1 gone cover
tap covered
drag row2 0 150
show row1
tree bell
expect Ring me

# the world around
clock 2030-01-31T10:00:00Z
service ads Failed
link game://gift?itemID=1
server fail LOGIN http500 2
server user
expect "level":1
wait 0.5
until 1 text "desk/bell" Ring me
shot )" + shot + "\nshow hidden\n");
    EXPECT_EQ(run.output, R"(Room
["Sound/SE/SE_CLICK01"]
[]
{"path":"UI Root/desk/letter","active":true,"text":"Hello\u000ayou","sprite":"panel_paper","enabled":true,"position":[640,480]}
{"path":"UI Root/desk/cover","active":true,"text":"","sprite":"","enabled":true,"position":[1040,280]}
{"path":"UI Root/list/rows/row1","active":true,"text":"","sprite":"","enabled":true,"position":[640,529]}
bell
  caption "Ring me"
{"searchID":"","freeChip":0,"purchasedChip":0,"freeGem":0,"purchasedGem":0,"freeVip":0,"vip":0,"exp":0,"level":1,"stage":0}
{"path":"UI Root/desk/hidden","active":false,"text":"","sprite":"","enabled":true,"position":[640,480]}
)");
    EXPECT_EQ(run.status, 0);
    EXPECT_TRUE(engine::Bitmap::ReadPng(shot));
}

TEST_F(DriverTest, StartsAgainOnTheSameData) {
    const Run run = Play("clock 2030-01-31T10:00:00Z\nframes 1\nrestart\nscene\nrestart\nscene\ndance\n",
                         "--fresh --seed 5");
    EXPECT_EQ(run.output, "Room\nRoom\nfailed: there is no such command (line 7: dance)\n");
    EXPECT_EQ(run.status, 1);

    const auto players = folder_.path() / "data/server/players.db";
    // A second run without --fresh that plays a single frame must leave the database of players as
    // it is, down to the time of its last change.
    const auto written = std::filesystem::last_write_time(players);
    EXPECT_EQ(Play("frames 1\n").status, 0);
    EXPECT_EQ(std::filesystem::last_write_time(players), written);
}

TEST_F(DriverTest, BeginsAfreshWithoutTouchingWhatIsNotTheGames) {
    const auto data = folder_.path() / "data";
    const auto write = [&](const char* file, const char* text) {
        std::filesystem::create_directories((data / file).parent_path());
        std::ofstream(data / file) << text;
    };
    // These stand where the game keeps its own data, and the others lie in the same folders under
    // a name that the game doesn't use. So --fresh has to choose by file and can't just empty the
    // folders.
    for (const char* const own : {"server/players.db", "client/storage/x.entry", "client/RemoteAssets/x"})
        write(own, "of an older game");
    for (const char* const other : {"thesis", "server/thesis", "client/thesis", "client/storage/thesis"})
        write(other, "thesis");
    // Status 2 means that the program couldn't start on this data, as opposed to 1 for a script
    // that failed.
    EXPECT_EQ(Play("frames 1\n").status, 2);  // no database
    EXPECT_EQ(Play("frames 1\n", "--fresh").status, 0);
    for (const char* const other : {"thesis", "server/thesis", "client/thesis", "client/storage/thesis"})
        EXPECT_TRUE(std::filesystem::exists(data / other)) << other;
    // The file players.db isn't in this list, because the fresh run makes a new one in its place.
    for (const char* const own : {"client/storage/x.entry", "client/RemoteAssets/x"})
        EXPECT_FALSE(std::filesystem::exists(data / own)) << own;

    // The settings of the server are kept by --fresh, not even written again with the same
    // content.
    const auto settings = std::filesystem::last_write_time(data / "server/settings.json");
    EXPECT_EQ(Play("frames 1\n", "--fresh").status, 0);
    EXPECT_EQ(std::filesystem::last_write_time(data / "server/settings.json"), settings);
}

TEST_F(DriverTest, PlaysOnAServerThatRunsByItself) {
    // The shell prints its process id and then becomes the server through exec, which keeps that
    // id, so the signal below reaches the server itself. Port 0 lets the system choose a free one,
    // and the server's first line tells the address.
    const std::string command = fmt::format("echo $$; exec '{}' --server-only --port 0 --data {}/data",
                                            program_, folder_.path().string());
    FILE* const server = popen(command.c_str(), "r");
    pid_t process = 0;
    char address[64] = "";
    // The width 63 leaves room for the closing zero in the 64 characters of address.
    ASSERT_EQ(fscanf(server, "%d The game server listens on %63s", &process, address), 2);
    const Run run = Play("until 5 shown guest\ntap guest\nframes 60\nrequests\nserver user\n",
                         fmt::format("--scene Scene/StartUp --server {}", address));
    EXPECT_THAT(run.output, HasSubstr(R"("CREATE_ACCOUNT","GET_CONFIG")"));
    // Commands that look into the server need it in the same program, so server user fails here
    // though the game is connected.
    EXPECT_THAT(run.output, HasSubstr("the game does not play on its local server"));
    kill(process, SIGTERM);
    // Waits for the server to end; 0 means that it has taken the signal as a request to finish and
    // left in the normal way.
    EXPECT_EQ(pclose(server), 0);
}

TEST_F(DriverTest, NamesAPlaceThatIsNoFolderForData) {
    std::ofstream(folder_.path() / "file") << "thesis";
    std::filesystem::create_symlink("nowhere/at/all", folder_.path() / "link");
    // A plain file, a link that leads nowhere, and a folder that can't be created below /proc.
    for (const char* const place : {"file", "link", "/proc/new"}) {
        const auto data = folder_.path() / place;
        const Run run = Play("frames 1\n", "--fresh --data " + data.string());
        EXPECT_EQ(run.status, 2);
        EXPECT_THAT(run.output, HasSubstr("no place for data in " + data.string() + ": "));
        // A single line of output shows that the program gives up at once and adds no further
        // errors.
        EXPECT_EQ(std::ranges::count(run.output, '\n'), 1) << run.output;
    }
}

TEST_F(DriverTest, TellsWhatAPlayerCouldNotDo) {
    const struct {
        const char* line;
        const char* reason;
    } rows[] = {
        {"dance", "there is no such command"},
        {"tap hidden", "there is no active object hidden"},
        {"tap desk/row1", "there is no active object desk/row1"},
        {"tap covered", "covered is covered by cover"},
        {"tap row4", "row4 is outside"},
        {"release", "nothing is pressed"},
        {"type Hello", "no text field has been tapped"},
        {"until 0.5 shown hidden", "not within 0.5 seconds"},
        {"frames", "the number of frames is missing"},
        {"expect Attic", "the last output is Room"},
        {"service oracle Yes", "no such service"},
        {"server fail DANCE http500", "DANCE"},
        {"shot /nowhere/shot.png", "cannot be written"},
    };
    for (const auto& row : rows) {
        // The line to be tried is always the third one, which the message must name. The scene
        // before it gives expect an output to compare with.
        const Run run = Play(fmt::format("frames 1\nscene\n{}\nscene\n", row.line));
        EXPECT_EQ(run.status, 1) << row.line;
        EXPECT_THAT(run.output, HasSubstr(row.reason));
        EXPECT_THAT(run.output, HasSubstr(fmt::format("(line 3: {})\n", row.line)));
    }
}

TEST_F(DriverTest, NamesTheDebugMenuThatTookTheTouches) {
    // Tapping start opens the debug menu, which then keeps touches from reaching the bell. In the
    // second script touches is tapped first, and the same tap on the bell succeeds.
    const Run run = Play("frames 2\ntap start\ntap bell\n", "--debug");
    EXPECT_THAT(run.output, HasSubstr("the debug menu has taken the game's touches"));
    EXPECT_EQ(Play("frames 2\ntap start\ntap touches\ntap bell\n", "--debug").status, 0);
}

}  // namespace
