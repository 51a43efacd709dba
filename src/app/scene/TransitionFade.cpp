/*
 * Runs the cover as a single routine: it shows the screen, fades it in, lets the tips run until
 * SetReady clears isWait_, then fades out and hides everything. isWaiting_ is true only between
 * the two fades, which tells the scene manager when it can swap scenes unseen. The little game and
 * the turning icon are independent of that routine.
 */
#include "app/scene/TransitionFade.h"

#include "core/GlobalTimer.h"
#include "core/MsgSetterForUILabel.h"
#include "engine/FieldReader.h"

namespace PjSystem {

REGISTER_COMPONENT(TransitionFade)
REGISTER_COMPONENT(TransitionIcon)

void TransitionIcon::FrameUpdate() {
    constexpr float DEGREES_PER_SECOND = 180;
    object().SetRotation(object().rotation() + DEGREES_PER_SECOND * GlobalTimer::unscaledDeltaTime());
}

// ---- The cover

void TransitionFade::StartFade(float fadeTime, bool isWait) {
    if (isRun()) return;
    // The routine reads isWait_, so it is set first. A SetReady from before this call is thereby
    // overwritten.
    isWaiting_ = false;
    isWait_ = isWait;
    fade_ = StartRoutine(Run(fadeTime));
}

// Whatever goes wrong, the player sees the game again.
Routine TransitionFade::Run(float fadeTime) {
    try {
        co_await CoverAndUncover(fadeTime);
    } catch (...) {
        LogException(std::current_exception(), "the fade screen");
    }
    // Reached after success and failure alike, since an exception may leave the flag set and the
    // cover shown.
    isWaiting_ = false;
    Show(false);
}

Routine TransitionFade::CoverAndUncover(float fadeTime) {
    Show(true);
    co_await Fade(fadeTime, true);
    isWaiting_ = true;
    SetLoadingIconActive(true);
    tipViewer_->Begin();
    // TipViewer::End is ignored until the tips run, so without this wait a quick SetReady could
    // leave them open.
    co_await Until(&TipViewer::isRun);
    co_await Until([this] { return !isWait_; });
    tipViewer_->End();
    SetLoadingIconActive(false);
    isWaiting_ = false;
    co_await Fade(fadeTime, false);
}

Routine TransitionFade::Fade(float fadeTime, bool isIn) {
    for (float elapsed = 0;; elapsed += GlobalTimer::unscaledDeltaTime()) {
        const float share = fadeTime > 0 ? std::clamp(elapsed / fadeTime, 0.F, 1.F) : 1;
        spFade_->SetAlpha(isIn ? share : 1 - share);
        // Tested after the alpha is set, so a fade ends exactly at 1 or 0, and one of no length is
        // done without waiting for a frame. With 0.2 seconds, 0.05 elapsed gives 0.25 on the way
        // in and 0.75 on the way out.
        if (elapsed >= fadeTime) co_return;
        co_await NextFrame();
    }
}

void TransitionFade::SetLoadingIconActive(bool isSetActive) {
    goIcon_->SetActive(isSetActive);
    goWord_->SetActive(isSetActive);
    if (isSetActive) Translate();
}

void TransitionFade::Translate() {
    for (const auto& message : goRoot_->GetComponentsInChildren<MsgSetterForUILabel>(true))
        message->SetMessageToUILabel();
}

void TransitionFade::SetForceDisable(bool isForceDisable) {
    isForceDisable_ = isForceDisable;
    // Applies the remembered state again, so a cover whose fade is still running comes back once
    // the ban is lifted.
    Show(isShown_);
}

void TransitionFade::Show(bool isShown) {
    isShown_ = isShown;
    if (goRoot_) goRoot_->SetActive(isShown_ && !isForceDisable_);
}

// ---- The game on it

void TransitionFade::StartMiniGame(std::function<void()> callback) {
    if (miniGame_)
        miniGame_->GameStart(tipViewer_, std::move(callback));
    else if (callback)
        callback();
}

void TransitionFade::EndMiniGame() {
    if (miniGame_) miniGame_->GameOver();
}

bool TransitionFade::isMiniGameActive() const {
    return miniGame_ && miniGame_->isActive();
}

}  // namespace PjSystem
