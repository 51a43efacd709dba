// Plays the game by text, without a window: one command a line, as docs/driver.md describes them.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Game.h"
#include "engine/art/Display.h"

namespace server {
class GameServer;
}

namespace game {

class Driver {
public:
    // Starts the program anew with the rest of the script; does not return.
    using Restart = std::function<void(std::int32_t line)>;

    // `server` is the local one, none when the game plays on another.
    Driver(engine::Game& game, server::GameServer* server, Restart restart);
    ~Driver();

    // Carries out what standard input says. Gives the exit status: 1 after a command that failed.
    int Run(std::int32_t line = 0);

    std::int32_t line() const { return line_; }  // the line that is being carried out
    std::function<void()> afterFrame;            // for who measures what frames cost

private:
    class Words;
    struct Command {
        std::string_view name;
        std::string_view form;  // what comes behind the name
        void (Driver::*run)(Words& words);
    };
    static const Command COMMANDS[];

    void Obey(const std::string& line);
    void Print(std::string text);

    // --- time ---
    void Advance(std::int64_t frames);
    void Frames(Words& words);
    void Wait(Words& words);
    void Until(Words& words);
    void SetClock(Words& words);

    // --- the player ---
    void Tap(Words& words);
    void Press(Words& words);
    void Release(Words& words);
    void Drag(Words& words);
    void Wheel(Words& words);
    void Key(Words& words);
    void Type(Words& words);
    void OpenLink(Words& words);
    void Touch(engine::PlatformEvent::Kind kind, engine::Vec2 point);
    engine::Vec2 PointOf(std::string_view path);

    // --- looking ---
    void Show(Words& words);
    void Tree(Words& words);
    void SceneName(Words& words);
    void Requests(Words& words);
    void Sounds(Words& words);
    void Expect(Words& words);
    void Shot(Words& words);

    // --- short ways into the game, for who wants to see one feature ---
    void Machine(Words& words);
    void Stage(Words& words);

    // --- the world around ---
    void Service(Words& words);
    void Server(Words& words);
    void ReadFile(Words& words);
    void StartAgain(Words& words);

    engine::Game& game_;
    server::GameServer* server_;
    Restart restart_;
    std::string output_;  // of the last command that gave any
    std::vector<std::string> requests_;
    std::int32_t line_ = 0;
    bool areAnswersLate_ = false;  // because the script wants it so
};

}  // namespace game
