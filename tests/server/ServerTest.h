// A server of its own for each test, whose clock the test sets.
#pragma once

#include <atomic>

#include <gtest/gtest.h>

#include "TestClient.h"
#include "server/GameServer.h"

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
                               .seed = 1}};
};

// Two players at one server.
class TwoPlayersTest : public ServerTest {
protected:
    TwoPlayersTest() {
        for (const auto& [client, id] : {std::pair(&ann, &annID), {&bob, &bobID}}) {
            client->address = server.address();
            client->Login();
            *id = client->Ask(4).Get<std::string>("id");
        }
    }

    TestClient ann{settings, ""}, bob{settings, ""};
    std::string annID, bobID;
};
