/*
 * Shakes an object by placing it at a random offset from its resting place in each frame. The
 * StartShake overloads end in the longest one, which decides whether a running shake is replaced
 * and then starts Run. Run scales the offset up, holds it and scales it down again.
 */
#include "ui/widget/motion/PjTweenShake.h"

#include "engine/FieldReader.h"
#include "engine/Game.h"
#include "ui/widget/motion/WidgetTime.h"

namespace Kd521 {

REGISTER_COMPONENT(PjTweenShake)

void PjTweenShake::StartShake(Callback<> callback) {
    StartShake(fadeInDuration_, maxShakeDuration_, fadeOutDuration_, magnitude_, ignorePreShake_,
               shakeForever_, ignoreTimeScale_, std::move(callback));
}

void PjTweenShake::StartShake(float fadeInDur, float shakeDur, float fadeOutDur, float magnitude,
                              Callback<> callback) {
    // Stored before the check for a running shake, so the values stay for later calls even if this
    // one is ignored. The remaining settings come from the fields as they are.
    fadeInDuration_ = fadeInDur;
    maxShakeDuration_ = shakeDur;
    fadeOutDuration_ = fadeOutDur;
    magnitude_ = magnitude;
    StartShake(std::move(callback));
}

void PjTweenShake::StartShake(float fadeInDur, float shakeDur, float fadeOutDur, float magnitude,
                              bool ignorePreShake, bool isForever, bool ignoreTimeScale,
                              Callback<> callback) {
    // A replaced shake is stopped in the middle of Run, so its callback does not run.
    if (shakeCoroutine_.running() && !ignorePreShake) return;
    StopRoutine(shakeCoroutine_);
    // Infinity makes the end infinite too, so the loop in Run goes on until the routine is
    // stopped.
    const float full = isForever ? std::numeric_limits<float>::infinity() : shakeDur;
    shakeCoroutine_ =
        StartRoutine(Run({fadeInDur, full, fadeOutDur, magnitude, ignoreTimeScale}, std::move(callback)));
}

void PjTweenShake::DebugShake() {
    StartShake(fadeInDuration_, maxShakeDuration_, fadeOutDuration_, magnitude_, true, shakeForever_,
               ignoreTimeScale_, {});
}

Routine PjTweenShake::Run(Shake shake, Callback<> callback) {
    const Vec3 rest = object().position();
    // With 0.5, 0.8 and 0.5 seconds the fading starts at 1.3 and the shake ends at 1.8. At 0.25
    // and at 1.55 seconds the share is 0.5.
    const float fading = shake.fadeIn + shake.full, end = fading + shake.fadeOut;
    Random& random = *Game::current().devices().random;
    for (float passed = 0; passed < end; passed += GetElapsedTime(shake.ignoreTimeScale)) {
        // A fade of 0 seconds leads to no division by zero, because its branch is then not
        // reached.
        float share = 1;
        if (passed < shake.fadeIn)
            share = passed / shake.fadeIn;
        else if (passed >= fading)
            share = 1 - (passed - fading) / shake.fadeOut;
        const float x = random.Range(-1.F, 1.F), y = random.Range(-1.F, 1.F);
        // Added to the resting place and not to the last one, so the offsets do not pile up.
        object().SetPosition(rest + Vec3(x, y, 0) * (share * shake.magnitude));
        co_await NextFrame();
    }
    object().SetPosition(rest);
    callback();
}

}  // namespace Kd521
