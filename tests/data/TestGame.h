// The whole game as it is started, only without a window, and the options of a game server for it.
#pragma once

#include <atomic>

#include "engine/Game.h"
#include "server/GameServer.h"
#include "tests/engine/TemporaryFolder.h"
#include "tests/engine/TestWorld.h"

namespace Kd521 {

// What outlives a run of the game: the device's storage, and the server's tables and players.
struct TestDevice {
    TestDevice();

    // A table of the server, such as "game/gameParam".
    std::string Table(const std::string& path) const;
    void SetTable(const std::string& path, const std::string& json) const;
    // Puts another text in place of a part that must be there.
    void ChangeTable(const std::string& path, std::string_view part, std::string_view text) const;
    // Sets one of the game's parameters.
    void SetParam(const std::string& name, std::int64_t value) const;
    // Lobby and machines open no window by themselves, and show no guides.
    void GreetNobody();
    // As if the game had just been installed.
    void Clear() const { std::filesystem::remove_all(client); }

    TemporaryFolder folder;
    std::filesystem::path client = folder.path() / "client";
    std::filesystem::path tables = folder.path() / "tables";
    std::filesystem::path assets = folder.path() / "assets";  // what clients download
    ServerSettings settings = ServerSettings::Load(folder.path() / "settings.json");
    bool isGreeted = true;
    std::atomic<std::int64_t> unixTime = 1'790'000'000'000;
};

server::GameOptions ServerOptions(TestDevice& device);

// One run of the game, from the start of the program to its end.
class TestGame {
public:
    explicit TestGame(TestDevice& device);
    ~TestGame();

    // Leads into the running game; a new player chooses to play as a guest.
    void Start();

    void Frame();
    // Steps frames until a condition holds; false when it does not within a minute of the game's time.
    bool Until(const std::function<bool()>& holds);
    // The first active object of a name; "window/ok" is one below another.
    Ref<SceneObject> Find(std::string_view path);
    // Taps as a player does: only what can be reached.
    void Tap(std::string_view name);

    std::function<void()> eachFrame = [] {};
    bool retries = false;                // taps the button of every error window
    bool isKilled = false;               // ends without any farewell
    std::vector<std::string> downloads;  // the tables that were fetched, such as "game/gameParam"
    std::vector<std::string> requests;   // the operations of the server, such as "GET_MY_DATA"

private:
    TestDevice& device_;

public:
    Game game;
};

}  // namespace Kd521
