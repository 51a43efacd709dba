/*
 * Fades a sprite out with one tween while two more let a pale copy swell and vanish. All three get
 * the same delay and the same choice of clock through one local function, and the end of the
 * sprite's own fade finishes the effect.
 */
#include "ui/widget/motion/PjTweenSpecialFadeOut.h"

#include "engine/FieldReader.h"
#include "engine/motion/Tween.h"

namespace Kd521 {

REGISTER_COMPONENT(PjTweenSpecialFadeOut)

void PjTweenSpecialFadeOut::Play(Callback<> callback) {
    PlayFadeOut(fadeOutDuration_, expandDuration_, expandScale_, delay_, ignoreTimeScale_,
                std::move(callback));
}

ObjectRef PjTweenSpecialFadeOut::MakeCopy() const {
    const auto copy =
        SafeCreateSceneObjectAndAddComponent<Sprite>(object().parent(), object().name() + "(Clone)");
    copy->object().SetLayer(object().layer());
    copy->object().SetPosition(object().position());
    copy->object().SetAngles(object().angles());
    copy->SetAtlas(sprite_->atlas());
    copy->SetSprite(sprite_->sprite());
    copy->SetSize(sprite_->size());
    copy->SetColor(sprite_->color());
    // One deeper than the sprite, which draws the copy in front of it.
    copy->SetDepth(sprite_->depth() + 1);
    return &copy->object();
}

void PjTweenSpecialFadeOut::PlayFadeOut(float fadeOutDur, float expandDur, float expandScale, float delay,
                                        bool ignoreTimeScale, Callback<> callback) {
    // Takes its target type from the tween, so one function serves both an alpha, which is a
    // number, and a scale, which is a vector.
    const auto play = [&]<class T>(const Ref<T>& tween, const typename T::Value& to, float seconds) {
        tween->SetTo(to);
        tween->SetDuration(seconds);
        tween->SetDelay(delay);
        tween->SetRealTime(ignoreTimeScale);
        tween->PlayForward();
    };
    const ObjectRef copy = MakeCopy();
    const auto pale = copy->AddComponent<AlphaTween>();
    pale->SetFrom(0.3F);
    play(pale, 0, expandDur);
    play(copy->AddComponent<ScaleTween>(), Vec3(expandScale), expandDur);

    // The sprite may be played again, so its tween is reused and the handler is added for one
    // finish only. The copy is new each time.
    const auto fade = object().GetOrAddComponent<AlphaTween>();
    // The copy lives as long as the sprite's fade. With the default 0.3 seconds against 0.2 for
    // the swelling it is already invisible by then; a shorter fade would cut the swelling off.
    fade->onFinish().AddOnce([callback, copy] {
        callback();
        copy->Destroy();
    });
    play(fade, 0, fadeOutDur);
}

}  // namespace Kd521
