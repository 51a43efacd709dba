// What the program can be told when it starts. `./play --help` explains it to players.
#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>
#include <vector>

namespace game {

struct Options {
    // Throws an ArgumentError that names what it cannot understand.
    static Options Read(int argc, const char* const* argv);

    std::string scene;
    std::string link;  // the player has opened the game by it, such as "game://gift?itemID=WELCOME"
    std::filesystem::path data;
    bool fresh = false;
    std::string server;  // its address; empty for the local one
    std::optional<std::int32_t> seed;
    bool debug = false;  // the tools of developers, and a local server that answers them

    bool headless = false;
    std::int32_t width = 1280;  // of the screen that scripts see; it is 960 high
    std::string script;         // a file; empty for standard input

    bool serverOnly = false;
    std::int32_t port = 8888;

    // After a restart by a script: the line that was reached, and the time that the device's clock showed.
    std::int32_t scriptLine = 0;
    std::optional<std::int64_t> utcTicks;
};

}  // namespace game
