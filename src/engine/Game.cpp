#include "engine/Game.h"

#include <thread>

#include "engine/art/Display.h"
#include "engine/art/Renderer.h"
#include "engine/art/Text.h"
#include "engine/device/Http.h"
#include "engine/sound/Sound.h"

namespace engine {
namespace {

Game* currentGame_ = nullptr;

// How long headless frames stand still for one answer, all frames together.
constexpr std::chrono::seconds PATIENCE{2};

}  // namespace

Game::Game(Devices devices, std::unique_ptr<Display> display, AssetRoots assets, Face face)
    : face_(face),
      devices_(std::move(devices)),
      display_(std::move(display)),
      screen_(*display_),
      world_(*devices_.clock),
      templates_(std::move(assets)) {
    currentGame_ = this;
}

Game::~Game() {
    currentGame_ = nullptr;
}

Game& Game::current() {
    if (!currentGame_) throw StateError("there is no game");
    return *currentGame_;
}

bool Game::exists() {
    return currentGame_ != nullptr;
}

bool Game::OpenScene(const std::string& address) {
    const Ref<SceneObject> scene = templates_.Load(address);
    if (!scene) return false;
    Scene& before = world_.activeScene();
    world_.SetActiveScene(world_.OpenScene(*scene));
    world_.RemoveScene(before);
    return true;
}

void Game::RunFrame() {
    if (ended_) return;
    const auto begin = std::chrono::steady_clock::now();
    if (!standsStill_) world_.clock().BeginFrame();
    HandleEvents();
    if (standsStill_ && !quits_) return;  // the frame goes on from here when the player is back

    world_.RunStarts();
    world_.RunUpdates();
    Guarded("answers", [&] {
        if (face_ == Face::Headless) devices_.http->WaitForAnswers(PATIENCE);
        devices_.Poll();
    });
    TellWhatOthersLogged();
    StepFlows(Waiter::Phase::Frame);
    world_.RunAnimations();
    world_.RunAfterUpdates();
    world_.RunStarts();  // nothing is seen before it has set itself up
    ShowFrame(begin);
    world_.FinishFrame();
    constexpr std::chrono::milliseconds QUIET{3};
    // A frame that was done so soon leaves time to look for fonts.
    if (face_ == Face::Window && std::chrono::steady_clock::now() - begin < QUIET) FindFontsAhead();

    if (!quits_) return;
    ended_ = true;
    Guarded("the farewell", [&] { SayFarewell(); });
    world_.Quit();
}

void Game::SayFarewell() {
    using std::chrono::steady_clock;
    constexpr std::chrono::milliseconds LOOK{10};
    leaving_.Emit();
    const auto end = steady_clock::now() + std::chrono::seconds(1);
    // The game may have been paused until now, and that time must not make any call late.
    world_.clock().LeaveOutPause();
    // Frames go on unseen: a call may stand in line behind another one.
    while (true) {
        world_.clock().BeginFrame();
        world_.RunUpdates();
        if (devices_.http->openCount() == 0 || steady_clock::now() >= end) return;
        std::this_thread::sleep_for(LOOK);
        devices_.Poll();
        StepFlows(Waiter::Phase::Frame);
    }
}

void Game::HandleEvents() {
    std::vector<PlatformEvent> events;
    Guarded("the display", [&] { events = display_->Poll(); });
    for (const PlatformEvent& event : events) {
        Guarded("an event of the platform", [&] { Handle(event); });
    }
}

void Game::Handle(const PlatformEvent& event) {
    screen_.input().Handle(event);
    switch (event.kind) {
        case PlatformEvent::Kind::Pause:
            return event.on ? Pause() : Resume();
        case PlatformEvent::Kind::Back:
            return backPressed_.Emit();
        case PlatformEvent::Kind::Link:
            link_ = event.text;
            return;
        case PlatformEvent::Kind::Quit:
            return Quit();
        default:  // a window that has lost the focus goes on moving
            return;
    }
}

void Game::Pause() {
    if (std::exchange(standsStill_, true)) return;
    shownChanged_.Emit(false);
    devices_.sound->Pause();
}

void Game::Resume() {
    if (!std::exchange(standsStill_, false)) return;
    devices_.sound->Resume();
    world_.clock().LeaveOutPause();
    world_.clock().BeginFrame();
    shownChanged_.Emit(true);
}

void Game::StepFlows(Waiter::Phase phase) {
    Guarded("tasks", [&] { world_.flows().StepTasks(phase); });
    Guarded("routines", [&] { world_.flows().StepRoutines(phase); });
}

void Game::ShowFrame(std::chrono::steady_clock::time_point begin) {
    Guarded("the layout", [&] { screen_.LayOut(); });
    if (face_ == Face::Window) Guarded("drawing", [&] { screen_.Draw(begin); });
    world_.clock().CountDrawnFrame();
    StepFlows(Waiter::Phase::AfterDrawing);
    if (face_ == Face::Window) Guarded("showing", [&] { display_->renderer().Present(); });
}

void Game::Run() {
    auto next = std::chrono::steady_clock::now();
    while (!ended_) {
        RunFrame();
        const auto frame = std::chrono::duration_cast<std::chrono::steady_clock::duration>(
            std::chrono::duration<double>(1.0 / targetFrameRate_));
        next = std::max(next + frame, std::chrono::steady_clock::now());  // time lost is not made up for
        devices_.http->TransferUntil(next);
        std::this_thread::sleep_until(next);
    }
}

}  // namespace engine
