// The client without screens, and a game server for it in the same process.
#pragma once

#include <atomic>

#include "core/SceneObjects.h"
#include "data/JsonIndexDataManager.h"
#include "engine/device/CurlHttp.h"
#include "engine/device/SocialNetwork.h"
#include "server/GameServer.h"
#include "tests/engine/TemporaryFolder.h"
#include "tests/engine/TestWorld.h"

namespace Kd521 {

// What outlives a run of the game: the device's storage, and the server with its tables.
struct TestDevice {
    TestDevice();

    // Writes a table of the server, such as "game/gameParam".
    void SetTable(const std::string& path, const std::string& json) const;

    engine::TemporaryFolder folder;
    std::filesystem::path tables = folder.path() / "tables";
    engine::FileStorage storage{folder.path() / "device"};
    PjSystem::ServerSettings settings = PjSystem::ServerSettings::Load(folder.path() / "settings.json");
    std::atomic<std::int64_t> unixTime = 1'790'000'000'000;
};

server::GameOptions ServerOptions(TestDevice& device);

// One run of the game, from the start of the program to its end.
class TestGame : public engine::TestWorld {
public:
    explicit TestGame(TestDevice& device);
    ~TestGame() override;
    void TestBody() override {}

    // Steps frames until it holds; false when it does not within a minute of the game's time.
    bool Until(const std::function<bool()>& holds);

    // --- the start of the game, as its login sequence goes through it ---
    void LogIn();       // the way to the master data, then an account
    void LoadTables();  // the settings, the index, and all tables
    void LoadUser();
    void Start() {
        LogIn();
        LoadTables();
        LoadUser();
    }

    template <class T>
    engine::Ref<T> Add() {
        const engine::Ref<T> manager = SafeCreateSceneObjectAndAddComponent<T>(nullptr, "Manager");
        return manager;
    }

    std::function<void()> eachFrame = [] {};
    std::vector<std::string> downloads;  // the tables that were fetched, such as "game/gameParam"
    engine::ServiceDesk desk;            // what the social network answers

private:
    struct RecordingHttp : engine::CurlHttp {
        RecordingHttp(TestGame& game) : CurlHttp(game.clock_), game(game) {}
        void Start(std::int64_t exchange, const engine::HttpRequest& request) override;
        TestGame& game;
    };
    void Step();

    TestDevice& device_;
    RecordingHttp http_{*this};
    engine::LocalSocialNetwork network_{desk, device_.storage, clock_, {}};
};

}  // namespace Kd521
