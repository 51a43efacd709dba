// The game in a real window, on a screen that nobody looks at.
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstring>
#include <fstream>
#include <sstream>
#include <thread>

#include "engine/art/Bitmap.h"
#include "tests/engine/TemporaryFolder.h"

namespace engine {
namespace {

// A child process; its end is waited for.
class Process {
public:
    explicit Process(std::vector<std::string> command) : id_(fork()) {
        if (id_ != 0) return;
        std::vector<char*> arguments;
        for (auto& word : command) arguments.push_back(word.data());
        arguments.push_back(nullptr);
        execvp(arguments[0], arguments.data());
        _exit(127);
    }
    ~Process() { End(); }

    // Asks the process to end, and gives its exit status.
    int End() {
        if (id_ == 0) return status_;
        kill(id_, SIGTERM);
        waitpid(std::exchange(id_, 0), &status_, 0);
        return status_;
    }

private:
    pid_t id_;
    int status_ = 0;
};

// What the screen shows, from the file in which the X server keeps it.
Bitmap ReadScreen(const std::filesystem::path& file) {
    std::ifstream stream(file, std::ios::binary);
    std::ostringstream all;
    all << stream.rdbuf();
    const std::string bytes = all.str();
    const auto number = [&](std::size_t index) {
        std::uint32_t value = 0;
        for (std::size_t i = 0; i < 4; ++i)
            value = value << 8 | static_cast<std::uint8_t>(bytes.at(4 * index + i));
        return value;
    };
    Bitmap screen(static_cast<std::int32_t>(number(4)), static_cast<std::int32_t>(number(5)));
    const std::size_t begin = number(0) + number(19) * 12;
    std::memcpy(screen.pixels().data(), bytes.data() + begin, screen.pixels().size_bytes());
    for (std::uint32_t& pixel : screen.pixels()) pixel |= 0xFF000000;
    return screen;
}

// Drawn by the processor, and by an emulated graphics card.
class Window : public testing::TestWithParam<const char*> {};

TEST_P(Window, ShowsTheGameAndClosesWhenAsked) {
    const TemporaryFolder folder;
    const std::string home = folder.path();
    int number[2];
    ASSERT_EQ(pipe(number), 0);
    const Process xserver({"Xvfb", "-displayfd", std::to_string(number[1]), "-screen", "0", "1280x1060x24",
                           "-fbdir", home, "-nolisten", "tcp"});
    std::string display(8, '\0');
    display.resize(
        static_cast<std::size_t>(std::max<ssize_t>(0, read(number[0], display.data(), display.size()))));
    ASSERT_FALSE(display.empty()) << "there is no X server";

    setenv("DISPLAY", (":" + display.substr(0, display.find('\n'))).c_str(), 1);
    setenv("ASAN_OPTIONS", "detect_leaks=0", 1);  // the drivers of screens keep what they have
    setenv("ALSOFT_DRIVERS", "null", 1);
    if (*GetParam()) setenv("SDL_RENDER_DRIVER", GetParam(), 1);
    const auto program = std::filesystem::canonical("/proc/self/exe").parent_path() / "game";
    Process game({program, "--scene", "Gallery/Map", "--data", home + "/data"});

    // The green of the hills, just above the row of buttons.
    Color hill;
    for (int i = 0; i < 200 && !(hill.g > hill.b + 0.2F && hill.g > hill.r + 0.2F); ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
        const Bitmap screen = ReadScreen(folder.path() / "Xvfb_screen0");
        hill = screen.At(640, 880);
        screen.WritePng(std::filesystem::path(testing::TempDir()) / "window.png");
    }
    EXPECT_GT(hill.g, hill.b + 0.2F) << hill.ToHex();
    EXPECT_EQ(game.End(), 0);
    unsetenv("SDL_RENDER_DRIVER");
}
INSTANTIATE_TEST_SUITE_P(DrawnBy, Window, testing::Values("", "opengl"),
                         [](const auto& info) { return *info.param ? info.param : "processor"; });

}  // namespace
}  // namespace engine
