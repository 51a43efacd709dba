// The local game server: the game service and the master-data bucket over HTTP, for this machine only.
#pragma once

#include <memory>
#include <string>
#include <thread>

#include "server/GameService.h"

namespace httplib {
class Server;
}

namespace server {

class GameServer {
public:
    // Serves from here on, in threads of its own. Port 0 takes any free one.
    explicit GameServer(GameOptions options, std::int32_t port = 0);
    // Finishes the calls that it has begun to answer, then stops.
    ~GameServer();
    GameServer(const GameServer&) = delete;
    GameServer& operator=(const GameServer&) = delete;

    // "http://127.0.0.1:8888", for ServerSettings::UseServer.
    const std::string& address() const { return address_; }
    GameService& game() { return *game_; }

private:
    std::unique_ptr<httplib::Server> http_;
    std::string address_;
    std::unique_ptr<GameService> game_;
    std::thread listener_;
};

// Serves until the process is asked to end. Gives the exit status.
std::int32_t ServeAlone(GameOptions options, std::int32_t port);

}  // namespace server
