/*
 * Creates windows from templates and keeps the game stopped for as long as one of them holds it. A
 * window takes its hold in OnCreate and gives it back through Release, which both Leave and the
 * removal of the window reach. The first hold stops the game and the last release lets it go on;
 * in between, FrameUpdate stops it again when time has started to run.
 */
#include "net/SystemWindow.h"

#include "core/CommonMessageID.h"
#include "core/MsgText.h"
#include "core/SoundNames.h"
#include "engine/FieldReader.h"
#include "engine/Game.h"
#include "engine/art/Display.h"
#include "engine/motion/Animator.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundLibrary.h"
#include "engine/ui/UICamera.h"
#include "net/GameHooks.h"

namespace Kd521 {

REGISTER_COMPONENT(SystemWindow)

namespace {

// Shared by the windows of every derived class: the number of them whose holds_ is true.
std::int32_t holders = 0;

}  // namespace

Ref<SceneObject> SystemWindow::CreateObject(const std::string& address) {
    if (!Game::exists()) return nullptr;
    const Ref<SceneObject> system = World::current().Find("GameSystem");
    const auto window = Templates::current().Create(address, system.get());
    // Without a GameSystem the window has no parent, so it gets a scale and a camera of its own.
    if (window && !system) {
        window->KeepAcrossScenes();  // the first scene may end before the player has read it
        window->SetScale(Vec3(UIRoot::SCALE));
        window->AddComponent<UICamera>();
    }
    return window;
}

void SystemWindow::OnCreate() {
    constexpr float MARGIN = 1.1F;
    // Covers the whole screen, also when the program's window is made larger.
    if (mask_) mask_->SetSize(Vec2(Display::MAX_WIDTH, Display::HEIGHT) * MARGIN);
    holds_ = true;
    // With two windows the count goes 0, 1, 2 and only the first step stops the game here; closing
    // one leaves 1, and the game stays stopped.
    if (holders++ == 0) HoldGame(true);
}

// Holds the game again when a window below has closed by itself or a new scene has begun.
void SystemWindow::FrameUpdate() {
    if (holds_ && World::current().clock().timeScale() > 0) HoldGame(true);
}

void SystemWindow::Release() {
    // Leave releases at once and OnRemove calls this again later; the exchange lets the count fall
    // only once per window.
    if (std::exchange(holds_, false) && --holders == 0) HoldGame(false);
}

void SystemWindow::Leave() {
    Release();
    const auto animators = object().GetComponentsInChildren<Animator>();
    for (const auto& animator : animators) animator->SetBool("out", true);
    // Without an animator there is nothing to play the way out, so the window goes at once.
    if (animators.empty()) object().Destroy();
}

void SystemWindow::HoldGame(bool holds) {
    World& world = World::current();
    if (const auto root = world.Find("UI Root"); root && world.Find("GameSystem")) {
        if (const auto camera = root->GetComponentInChildren<UICamera>()) camera->SetEnabled(!holds);
    }
    // Time may also be held through the hooks; then the camera is given back above but the clock
    // stays as it is.
    if (!holds && gameHooks.isTimeHeldByWindow()) return;
    const float scale = holds ? 0 : 1;
    if (gameHooks.setTimeScale)
        gameHooks.setTimeScale(scale);
    else
        world.clock().SetTimeScale(scale);
}

void SystemWindow::SetText(const Ref<Label>& label, const std::string& text) {
    if (label && !text.empty()) label->SetText(text);
}

std::string SystemWindow::OkText() {
    return MsgText::SafeGetText(CommonMessageID::ButtonOK, "OK");
}

void SystemWindow::PlayOpeningSound() {
    if (gameHooks.playSound(SEName::WindowOpen)) return;
    Devices& devices = Game::current().devices();
    devices.sound->Play(
        {.clip = devices.sounds->Load("Sound/SE/SE_WINDOWOP01"), .group = SEName::SE, .volume = 0.5F});
}

void HiddenCanvas::Hide() {
    canvas_ = World::current().Find(gameHooks.sceneName() == "Restart" ? "Canvas" : "TransitionFade Canvas");
    if (canvas_) canvas_->SetActive(false);
}

void HiddenCanvas::Show() {
    if (canvas_) canvas_->SetActive(true);
    // Forgetting the canvas makes a second Show do nothing.
    canvas_ = nullptr;
}

}  // namespace Kd521
