// The keys and addresses that the client shares with its game server.
#pragma once

#include <array>
#include <filesystem>
#include <string>

#include "core/Names.h"

namespace PjSystem {

// Kept as JSON in one file that only this user can read. What the file lacks is drawn and added.
struct ServerSettings {
    std::string commonKey;     // "commonKey", 100 letters and digits: seals every call
    std::string hashKey1;      // "hashKey1", 20: mixed into the hash of every call
    std::string hashKey2;      // "hashKey2", 20: the same
    std::string localDataKey;  // "localDataKey", 20: seals what the client stores about itself
    std::string savePassword;  // "savePassword", 50: seals save files

    // "servers": the root of the game server for each network mode, such as "http://127.0.0.1:8888", and one
    // more that none uses. "/game/gameService" below it takes the calls.
    std::array<std::string, 4> servers;

    static ServerSettings Load(const std::filesystem::path& file);

    // Every network mode talks to this server from now on. Nothing is stored.
    void UseServer(const std::string& root) { servers.fill(root); }
};

}  // namespace PjSystem
