// A running game: its devices, its screen and its world, and the frames that lead through them.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/Reactive.h"
#include "engine/Templates.h"
#include "engine/World.h"
#include "engine/device/Devices.h"
#include "engine/ui/Screen.h"

namespace engine {

class Display;
struct PlatformEvent;

class Game {
public:
    enum class Face {
        Window,    // every frame is shown
        Headless,  // nothing is drawn unless asked for, and frames wait a little for answers
    };

    Game(Devices devices, std::unique_ptr<Display> display, AssetRoots assets, Face face);
    // Ends the game without any farewell, unless `Quit` has ended it before.
    ~Game();
    Game(const Game&) = delete;
    Game& operator=(const Game&) = delete;

    static Game& current();
    static bool exists();

    Devices& devices() { return devices_; }
    Screen& screen() { return screen_; }
    World& world() { return world_; }
    Templates& templates() { return templates_; }

    // Opens a scene in place of the active one; its start hooks run with the next frame. False when it cannot
    // be read.
    bool OpenScene(const std::string& address);

    void RunFrame();
    // Frames at their real pace until the game ends.
    void Run();

    // Frames a second in `Run`. The number can change while the game runs; time goes on as before.
    std::int32_t targetFrameRate() const { return targetFrameRate_; }
    void SetTargetFrameRate(std::int32_t frames) { targetFrameRate_ = std::max(frames, 1); }

    // Ends the game with this frame, after all active objects have been told.
    void Quit() { quits_ = true; }
    bool ended() const { return ended_; }

    // --- what the platform tells, beside touches and keys ---

    // False when the frame loop is about to stand still, since the player has turned to something else; true
    // when it goes on.
    Subject<bool>& shownChanged() { return shownChanged_; }
    Signal<>& backPressed() { return backPressed_; }
    // The game ends, and everything is still there. What is sent now has a second to arrive.
    Signal<>& leaving() { return leaving_; }
    // The link that has opened the game, or brought it back, last. Empty when there was none.
    const std::string& link() const { return link_; }

private:
    void SayFarewell();
    void HandleEvents();
    void Handle(const PlatformEvent& event);
    void Pause();
    void Resume();
    void ShowFrame(std::chrono::steady_clock::time_point begin);
    void StepFlows(Waiter::Phase phase);

    const Face face_;
    Devices devices_;
    std::unique_ptr<Display> display_;
    Screen screen_;
    World world_;
    Templates templates_;

    Subject<bool> shownChanged_;
    Signal<> backPressed_;
    Signal<> leaving_;
    std::string link_;
    std::int32_t targetFrameRate_ = Clock::FRAME_RATE;
    bool standsStill_ = false;
    bool quits_ = false;
    bool ended_ = false;
};

}  // namespace engine
