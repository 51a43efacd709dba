// Lets a sprite fade out while a pale copy of it swells and vanishes in front of it.
#pragma once

#include "core/SceneObjectBase.h"
#include "core/SceneObjects.h"
#include "engine/Fields.h"
#include "engine/ui/Sprite.h"

namespace Kd521 {

class PjTweenSpecialFadeOut : public SceneObjectBase {
public:
    // Plays with the values of the fields. The callback runs when the sprite is gone, before the copy is
    // destroyed.
    void Play(Callback<> callback = {});
    void PlayFadeOut(float fadeOutDur, float expandDur, float expandScale, float delay, bool ignoreTimeScale,
                     Callback<> callback);

protected:
    void Reset() override { sprite_ = GetComponent<Sprite>(); }
    void OnStart() override {
        if (isAutoPlay_) Play();
    }

private:
    ObjectRef MakeCopy() const;

    bool isAutoPlay_ = true;
    Ref<Sprite> sprite_;
    bool ignoreTimeScale_ = true;
    float delay_ = 0;  // seconds
    float expandDuration_ = 0.2F;
    float expandScale_ = 2;
    float fadeOutDuration_ = 0.3F;

    TEMPLATE_FIELDS(PjTweenSpecialFadeOut, isAutoPlay_, sprite_, ignoreTimeScale_, delay_, expandDuration_,
                    expandScale_, fadeOutDuration_)
};

}  // namespace Kd521
