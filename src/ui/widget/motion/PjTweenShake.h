// Shakes its object around the place where it rests.
//
//     shake_->StartShake(0, 0.5F, 0.3F, 12, {});
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"

namespace Kd521 {

class PjTweenShake : public SceneObjectBase {
public:
    // Shakes with the values of the fields.
    void StartShake(Callback<> callback = {});
    // Stores these values in the fields: seconds in which the shake grows, stays and fades, and the farthest
    // way on each axis.
    void StartShake(float fadeInDur, float shakeDur, float fadeOutDur, float magnitude, Callback<> callback);
    // Without `ignorePreShake` nothing happens while the object shakes already. An endless shake never calls
    // back.
    void StartShake(float fadeInDur, float shakeDur, float fadeOutDur, float magnitude, bool ignorePreShake,
                    bool isForever, bool ignoreTimeScale, Callback<> callback);

    void DebugShake();

protected:
    void OnStart() override {
        if (isAutoShake_) StartShake();
    }

private:
    struct Shake {
        float fadeIn, full, fadeOut, magnitude;  // `full` is endless for a shake without end
        bool ignoreTimeScale;
    };
    Routine Run(Shake shake, Callback<> callback);

    bool isAutoShake_ = false;
    float fadeInDuration_ = 0.5F;
    float maxShakeDuration_ = 0.8F;
    float fadeOutDuration_ = 0.5F;
    float magnitude_ = 3;
    bool ignorePreShake_ = true;
    bool shakeForever_ = false;
    bool ignoreTimeScale_ = true;
    RoutineHandle shakeCoroutine_;

    TEMPLATE_FIELDS(PjTweenShake, isAutoShake_, fadeInDuration_, maxShakeDuration_, fadeOutDuration_,
                    magnitude_, ignorePreShake_, shakeForever_, ignoreTimeScale_)
    TEMPLATE_OPERATIONS(PjTweenShake, DebugShake)
};

}  // namespace Kd521
