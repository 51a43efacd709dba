/*
 * Tests FileStorage and FindResource against real folders and files. Most storage tests prepare a
 * folder, open a FileStorage on it and compare what it reads back with what then lies on the disk.
 * Failures are brought about for real: files are cut short, the limit on open files is set to
 * none, and a replaced fsync refuses folders while a global switch is on.
 */
#include "engine/device/Storage.h"

#include <fmt/format.h>
#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/stat.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <fstream>

#include "engine/device/ResourcePath.h"
#include "tests/engine/TemporaryFolder.h"

// A global, because fsync has a fixed C signature and no other way to learn what the test wants.
// It holds for the whole process, so a test that sets it must set it back.
static bool isFolderShared = false;

// Takes the place of the library's fsync, which fails for folders that are shared with another system.
extern "C" int fsync(int file) {
    struct stat status{};
    // Files, and folders too while the switch is off, go to the kernel by a direct system call;
    // calling fsync here would call this function again.
    if (!isFolderShared || fstat(file, &status) != 0 || !S_ISDIR(status.st_mode))
        return static_cast<int>(syscall(SYS_fsync, file));
    errno = EINVAL;
    return -1;
}

namespace engine {
namespace {

namespace fs = std::filesystem;

std::vector<std::string> FilesIn(const fs::path& folder) {
    std::vector<std::string> names;
    for (const auto& file : fs::directory_iterator(folder)) names.push_back(file.path().filename());
    // A directory_iterator has no fixed order, so the names are sorted before they are compared.
    std::ranges::sort(names);
    return names;
}

void WriteFile(const fs::path& file, std::string_view text) {
    std::ofstream(file, std::ios::binary) << text;
}

TEST(FileStorage, KeepsTextsForTheNextRunAndTheUserAlone) {
    const TemporaryFolder home;
    const fs::path folder = home.path() / "entries";
    // Large enough that one call to write or read need not move it all, and with a zero byte
    // inside, which would end a C string early.
    std::string large(20'000'000, 'x');
    large[7] = '\0';
    {
        FileStorage storage(folder);
        EXPECT_TRUE(storage.Write("localData", "first"));
        EXPECT_TRUE(storage.Write("localData", large));
        EXPECT_TRUE(storage.Write("empty", ""));
        EXPECT_TRUE(storage.Write("gone", "text"));
        storage.Remove("gone");
        // The end of the block destroys the storage, which must by then have written the last of
        // the quick texts. The earlier two may be skipped.
        for (const char* text : {"long ago", "just now", "now"}) storage.WriteQuickly("moment", text);
    }
    FileStorage storage(folder);
    EXPECT_EQ(storage.Read("moment"), "now");
    // EXPECT_EQ would print both texts of 20 MB on failure.
    EXPECT_TRUE(storage.Read("localData") == large);
    EXPECT_EQ(storage.Read("empty"), "");
    EXPECT_EQ(storage.Read("gone"), std::nullopt);

    struct stat status{};
    ASSERT_EQ(stat(folder.c_str(), &status), 0);
    // Owner alone: 0700 for the folder, 0600 for an entry, whatever the entry holds.
    EXPECT_EQ(status.st_mode & 0777, 0700u);
    ASSERT_EQ(stat((folder / "localData.entry").c_str(), &status), 0);
    EXPECT_EQ(status.st_mode & 0777, 0600u);
}

TEST(FileStorage, LeavesAloneWhatAnotherProcessWrites) {
    const TemporaryFolder folder;
    // The parent process lives as long as the test, so its half-written file must stay. The other
    // number is above the highest process id Linux gives out, so that file belongs to nobody and
    // is removed on opening.
    const auto other = folder / fmt::format("player.{}.new", getppid()),
               dead = folder / "player.999999999.new";
    for (const auto& file : {other, dead}) std::ofstream(file) << "half a te";
    FileStorage storage(folder.path());
    EXPECT_TRUE(std::filesystem::exists(other));
    EXPECT_FALSE(std::filesystem::exists(dead));
    EXPECT_TRUE(storage.Write("player", "text"));
    EXPECT_EQ(storage.Read("player"), "text");
    EXPECT_TRUE(std::filesystem::exists(other));
}

TEST(FileStorage, NoNameLeavesTheFolder) {
    const TemporaryFolder home;
    FileStorage storage(home.path() / "entries");
    // The length is given for the name with a zero byte, else it would be cut to "a" and no longer
    // be a name of its own.
    const std::string names[] = {"../out", "/tmp/out", "..", ".", "", "a/b", std::string("a\0b", 3),
                                 "a",      "A.entry",  "é"};
    // Writes all the names before reading one, so that two names sharing a file would show as a
    // wrong text.
    for (const auto& name : names) EXPECT_TRUE(storage.Write(name, "text of " + name)) << name;
    for (const auto& name : names) EXPECT_EQ(storage.Read(name), "text of " + name) << name;
    EXPECT_EQ(FilesIn(home.path()), std::vector<std::string>{"entries"});
    // Linux file systems commonly allow 255 bytes in a file name. The failure is returned, not
    // thrown.
    EXPECT_FALSE(storage.Write(std::string(300, 'n'), "too long a name"));
}

TEST(FileStorage, KeepsDamagedEntriesAside) {
    const TemporaryFolder home;
    FileStorage(home.path()).Write("cut", "a text that will be cut short");
    // The text alone has 29 bytes, so a file of 25 cannot be whole, however long its header is.
    fs::resize_file(home.path() / "cut.entry", 25);
    WriteFile(home.path() / "foreign.entry", "no header");
    fs::create_directory(home.path() / "folder.entry");

    FileStorage storage(home.path());
    // Write must look at the old entry itself and move it aside before the new one takes its name.
    EXPECT_TRUE(storage.Write("cut", "new"));  // without having read it
    EXPECT_EQ(storage.Read("cut"), "new");
    EXPECT_EQ(storage.Read("foreign"), std::nullopt);
    EXPECT_EQ(storage.Read("folder"), std::nullopt);
    // The first damaged file already has the number 1, so this one becomes number 2 and does not
    // replace it.
    WriteFile(home.path() / "foreign.entry", "damaged again");
    EXPECT_EQ(storage.Read("foreign"), std::nullopt);
    EXPECT_EQ(FilesIn(home.path()),
              (std::vector<std::string>{"cut.damaged-1", "cut.entry", "folder.damaged-1", "foreign.damaged-1",
                                        "foreign.damaged-2"}));
}

// A player's account would be gone otherwise.
TEST(FileStorage, LeavesAloneWhatCannotBeOpenedToday) {
    const TemporaryFolder home;
    FileStorage(home.path()).Write("player", "text");
    FileStorage storage(home.path());
    rlimit files{};
    getrlimit(RLIMIT_NOFILE, &files);
    // Lowers the soft limit and keeps the hard one, so the process may raise it again without
    // special rights.
    const rlimit none{0, files.rlim_max};
    setrlimit(RLIMIT_NOFILE, &none);
    EXPECT_EQ(storage.Read("player"), std::nullopt);
    // An entry that cannot be opened is not known to be damaged, so it is neither moved aside nor
    // overwritten.
    EXPECT_FALSE(storage.Write("player", "new"));
    // The checks above are EXPECT and not ASSERT, so the limit is restored even if they fail.
    setrlimit(RLIMIT_NOFILE, &files);
    EXPECT_EQ(storage.Read("player"), "text");
}

TEST(FileStorage, StoresInASharedFolder) {
    const TemporaryFolder home;
    isFolderShared = true;
    // The text itself can still be synced, so the refusal for the folder must not count as a
    // failed write.
    EXPECT_TRUE(FileStorage(home.path()).Write("player", "text"));
    isFolderShared = false;
}

TEST(FindResource, StaysBelowTheRoot) {
    const TemporaryFolder home;
    const fs::path root = home.path() / "assets";
    fs::create_directories(root / "Sound/SE");
    WriteFile(root / "Sound/SE/coin.yaml", "");
    WriteFile(home.path() / "secret", "");
    fs::create_symlink(home.path() / "secret", root / "link");
    // Begins with the name of the root, so comparing the paths as plain text would take it for
    // something inside.
    fs::create_directory(home.path() / "assets2");
    WriteFile(home.path() / "assets2/file", "");
    fs::create_symlink(home.path() / "assets2", root / "folder");

    // The result has its links resolved, hence canonical on the expected side.
    EXPECT_EQ(FindResource(root, "Sound/SE/coin.yaml"), fs::canonical(root / "Sound/SE/coin.yaml"));
    EXPECT_TRUE(FindResource(root.string() + "/", "Sound//SE/./coin.yaml"));
    // Folders, absolute paths and names with ".." are refused even where they lead to something
    // inside the root. The name with a zero byte would pass as coin.yaml if it were cut there, and
    // the one of 9000 letters is longer than a path may be and must not throw.
    const std::string refused[] = {
        "",
        ".",
        "Sound",
        "missing",
        "../secret",
        "Sound/../Sound/SE/coin.yaml",
        "link",
        "folder/file",
        (root / "Sound/SE/coin.yaml").string(),
        std::string("Sound/SE/coin.yaml\0x", 20),
        std::string(9000, 'a'),
    };
    for (const auto& name : refused) EXPECT_EQ(FindResource(root, name), std::nullopt) << name;
}

}  // namespace
}  // namespace engine
