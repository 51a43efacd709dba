// A server of its own for each test, whose clock the test sets.
#pragma once

#include <atomic>

#include <gtest/gtest.h>

#include "TestClient.h"
#include "server/Calendar.h"
#include "server/GameServer.h"

// The first day of the Pirate Treasure that runs or comes next.
inline std::int64_t BeginOfPirates(std::int64_t time) {
    server::Bucket bucket(SOURCE_ROOT "/server/data");
    server::MasterData data(bucket);
    const auto events = server::StageEvents(data, time);
    return std::ranges::find(events, "EVENT_0017", &server::StageEvent::id)->round.span.start;
}

// For a server with the tables of the game, whose players are kept in the folder.
inline server::GameOptions OptionsIn(const TemporaryFolder& folder) {
    server::GameOptions options;
    options.settings = PjSystem::ServerSettings::Load(folder / "settings.json");
    options.data = SOURCE_ROOT "/server/data";
    options.storage = folder / "players.db";
    return options;
}

class ServerTest : public testing::Test {
protected:
    explicit ServerTest(std::int64_t time = 1'767'225'600'000) : now(time) {}  // 2026-01-01

    TemporaryFolder folder;
    std::atomic<std::int64_t> now;
    PjSystem::ServerSettings settings = PjSystem::ServerSettings::Load(folder / "settings.json");
    server::GameServer server{{.settings = settings,
                               .data = SOURCE_ROOT "/server/data",
                               .storage = folder / "players.db",
                               .clock = [this] { return now.load(); },
                               .seed = 1,
                               .allowsDebug = true}};
};

// Two players at one server.
class TwoPlayersTest : public ServerTest {
protected:
    TwoPlayersTest() {
        for (const auto& [client, id] : {std::pair(&ann, &annID), {&bob, &bobID}}) {
            client->address = server.address();
            client->Login();
            *id = client->Ask(GET_MY_DATA).Get<std::string>("id");
        }
    }

    TestClient ann{settings, ""}, bob{settings, ""};
    std::string annID, bobID;
};
