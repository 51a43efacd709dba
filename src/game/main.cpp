// The program: a local server, the game, and who plays it, a player or a script.
#include <fcntl.h>
#include <malloc.h>
#include <unistd.h>

#include <cstdio>

#include "app/remote/RemoteContent.h"
#include "engine/Game.h"
#include "engine/art/Atlas.h"
#include "engine/art/Display.h"
#include "game/Driver.h"
#include "game/GameSetup.h"
#include "game/Options.h"
#include "game/ServiceWindow.h"
#include "server/GameServer.h"

namespace fs = std::filesystem;
using namespace engine;

namespace {

const fs::path ROOT = PROJECT_FOLDER;

constexpr const char* TITLE = "Quest Slots";

// What opens when no other scene is asked for.
constexpr const char* START_SCENE = "Scene/StartUp";
// Opens beside the first scene when the program is started with --debug.
constexpr const char* DEBUG_SCENE = "Scene/Debug";

struct Folders {
    fs::path client;
    fs::path server;
};

// Removes what the game itself has written, and nothing else that lies there. The server's settings stay,
// too: they may be those of another server.
void Forget(const Folders& folders) {
    for (const char* const file : {"players.db", "players.db-wal", "players.db-shm"})
        fs::remove(folders.server / file);
    fs::remove_all(folders.client / Kd521::RemoteContent::FOLDER);
    for (const auto& entry : fs::directory_iterator(folders.client / "storage")) {
        if (entry.path().extension() == ".entry") fs::remove(entry);
    }
}

Folders Prepare(const game::Options& options) {
    const fs::path data = options.data.empty() ? ROOT / "data" : fs::absolute(options.data);
    Folders folders{data / "client", data / "server"};
    for (const auto& folder : {folders.client / "storage", folders.server}) {
        std::error_code error;
        fs::create_directories(folder, error);
        if (!error && access(folder.c_str(), W_OK | X_OK) != 0) error.assign(errno, std::generic_category());
        if (error)
            throw ArgumentError(fmt::format("no place for data in {}: {}", data.string(), error.message()));
    }
    if (options.fresh) Forget(folders);
    return folders;
}

// For lists of windows: the slot machine with which a guest begins.
Bitmap Icon() {
    constexpr Vec2 SIZE{128, 128};
    const Ref<Atlas> atlas = Atlas::Read(ROOT / "assets/Atlas/StartUp.svg");
    const auto picture = atlas ? atlas->Get("choice_guest", SIZE) : nullptr;
    return picture ? picture->Draw(1) : Bitmap();
}

PjSystem::ServerSettings LoadSettings(const Folders& folders) {
    return PjSystem::ServerSettings::Load(folders.server / "settings.json");
}

server::GameOptions ServerOptions(const game::Options& options, const Folders& folders,
                                  std::function<std::int64_t()> clock) {
    return {
        .settings = LoadSettings(folders),
        .data = ROOT / "server/data",
        .assets = ROOT / "server/assets",
        .storage = folders.server / "players.db",
        .clock = std::move(clock),
        .seed = options.seed,
        .allowsDebug = options.debug,
    };
}

std::int64_t UnixMilliseconds(std::int64_t utcTicks) {
    return (utcTicks - Clock::UNIX_EPOCH_TICKS) / (Clock::TICKS_PER_SECOND / 1000);
}

// The same program with the same options, except for those that have done their work.
[[noreturn]] void Restart(int argc, char** argv, std::int32_t line) {
    std::vector<std::string> arguments(argv, argv + 1);
    for (int i = 1; i < argc; ++i) {
        const std::string_view option = argv[i];
        if (option == "--fresh" || option.starts_with("game://")) continue;
        if (option == "--script" || option == "--script-line" || option == "--utc-ticks") {
            ++i;
            continue;
        }
        arguments.emplace_back(option);
    }
    const std::int64_t now = World::current().clock().utcTicks();
    for (auto& added : {std::string("--script-line"), std::to_string(line), std::string("--utc-ticks"),
                        std::to_string(now)}) {
        arguments.push_back(added);
    }
    std::vector<char*> pointers;
    for (auto& argument : arguments) pointers.push_back(argument.data());
    pointers.push_back(nullptr);
    close_range(3, ~0U, CLOSE_RANGE_CLOEXEC);
    execv("/proc/self/exe", pointers.data());
    throw StateError("the program cannot be started again");
}

int Play(const game::Options& options, int argc, char** argv) {
    const Folders folders = Prepare(options);
    if (options.serverOnly) {
        return server::ServeAlone(
            ServerOptions(options, folders, [] { return UnixMilliseconds(MachineClock::MachineUtcTicks()); }),
            options.port);
    }

    // Scripts read English on every machine, unless they ask for another language.
    if (options.headless) setenv("LC_ALL", "C.UTF-8", false);
    const DeviceOptions equipment{
        .assets = std::vector{ROOT / "assets", ROOT / "tests/assets",
                              folders.client / Kd521::RemoteContent::FOLDER},
        .data = folders.client,
        .seed = options.seed,
        .utcTicks = options.utcTicks,
        .isServerElsewhere = !options.server.empty(),
    };
    const float width = std::clamp(static_cast<float>(options.width), Display::MIN_WIDTH, Display::MAX_WIDTH);
    // Sound mixers show this name. It is taken back for the browser that the game opens, which has its own.
    constexpr const char* SOUND_NAME = "PULSE_PROP_OVERRIDE_application.name";
    setenv(SOUND_NAME, TITLE, false);
    Game game = options.headless
                    ? Game(MakeHeadlessDevices(equipment), ScriptedDisplay({width, Display::HEIGHT}),
                           equipment.assets, Game::Face::Headless)
                    : Game(MakeWindowDevices(equipment), OpenWindow(TITLE, Icon()), equipment.assets,
                           Game::Face::Window);
    unsetenv(SOUND_NAME);

    std::optional<server::GameServer> server;
    if (options.server.empty()) {
        const Clock& clock = game.world().clock();
        server.emplace(
            ServerOptions(options, folders, [&clock] { return UnixMilliseconds(clock.utcTicks()); }));
    }
    PjSystem::ServerSettings settings = LoadSettings(folders);
    settings.UseServer(server ? server->address() : options.server);
    PjSystem::SetUpGame(game.devices(), std::move(settings), folders.client, ROOT / "assets");

    if (!options.link.empty())
        game.screen().display().Push({.kind = PlatformEvent::Kind::Link, .text = options.link});
    const std::string scene = options.scene.empty() ? START_SCENE : options.scene;
    if (!game.OpenScene(scene)) throw ArgumentError("cannot open the scene " + scene);
    if (options.debug) game.templates().LoadScene(DEBUG_SCENE);
    if (!options.headless) {
        game::ServiceWindow::OpenFor(*game.devices().desk, options.debug);
        game.Run();
        return 0;
    }
    if (!options.script.empty()) {
        const int script = open(options.script.c_str(), O_RDONLY);
        if (script < 0 || fs::is_directory(options.script))
            throw ArgumentError("cannot read " + options.script);
        dup2(script, STDIN_FILENO);
        close(script);
    }
    return game::Driver(game, server ? &*server : nullptr,
                        [&](std::int32_t line) { Restart(argc, argv, line); })
        .Run(options.scriptLine);
}

}  // namespace

int main(int argc, char** argv) {
    // One heap for all threads: in heaps of their own, they would leave holes of a third of all memory.
    mallopt(M_ARENA_MAX, 1);
    setenv("ALSOFT_CONF", PROJECT_FOLDER "/src/engine/sound/alsoft.conf", false);
    try {
        return Play(game::Options::Read(argc, argv), argc, argv);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 2;
    }
}
