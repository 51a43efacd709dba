// Tweens lead one value of their object from here to there.
//
//   StartTween<AlphaTween>(*icon, 0, 0.3F)->onFinish().AddOnce({this, &Shop::OnIconGone});
//
// In a template:
//
//   - PositionTween: { from: [0, -600], to: [0, 0], duration: 0.3, curve: Overshoot, onFinish: OnArrived }
#pragma once

#include "engine/Fields.h"
#include "engine/motion/Curve.h"

namespace engine {

ENUM(TweenRepeat, Once, Loop, PingPong)

// While it is enabled it runs; at its end it disables itself and tells. A tween that a template leaves
// enabled plays forward by itself, and one on a hidden object runs once the object is shown.
class Tween : public Component {
public:
    // Goes on from where it stands. At its end already, it finishes in the next step.
    void Play(bool forward = true);
    void PlayForward() { Play(true); }
    void PlayReverse() { Play(false); }

    // Goes back to the beginning of the way that it last went.
    void Rewind();

    // Lets this frame's time count for a tween that has just set out, to keep step with what code moves.
    void MoveAtOnce();

    CallbackList<>& onFinish() { return onFinish_; }

    float duration() const { return duration_; }  // seconds
    void SetDuration(float seconds) { duration_ = seconds; }
    float delay() const { return delay_; }  // each time before it sets out
    void SetDelay(float seconds) { delay_ = seconds; }
    void SetCurve(Curve curve) { curve_ = std::move(curve); }
    TweenRepeat repeat() const { return repeat_; }
    void SetRepeat(TweenRepeat repeat) { repeat_ = repeat; }
    // Whether it runs on real time even where its object does not.
    bool realTime() const { return realTime_; }
    void SetRealTime(bool real) { realTime_ = real; }
    // 2: it moves on in every second frame only, together with all others of that pace, so that nothing is
    // drawn in between. That is enough for what flickers or drifts slowly on a screen at rest.
    std::int32_t pace() const { return pace_; }
    void SetPace(std::int32_t frames) { pace_ = std::max(frames, 1); }
    // A number by which several tweens are found together.
    std::int32_t group() const { return group_; }
    void SetGroup(std::int32_t group) { group_ = group; }

    // From 0 at the beginning to 1 at the end, whichever way it goes.
    float progress() const { return static_cast<float>(progress_); }

protected:
    // Gives the object the value that lies so far on the way from the first to the last, which can be beyond
    // them.
    virtual void Show(float share) = 0;

    void OnActivate() override;
    void AnimationUpdate() override;
    void OnFieldsWritten() override { ready_ = true; }

private:
    bool IsAtEnd() const { return progress_ == (forward_ ? 1 : 0); }
    void SetOut();
    void Advance();
    void Finish();

    float duration_ = 1;
    float delay_ = 0;
    Curve curve_;
    TweenRepeat repeat_ = TweenRepeat::Once;
    std::int32_t pace_ = 1;
    std::int32_t group_ = 0;
    bool realTime_ = false;
    CallbackList<> onFinish_;

    double progress_ = 0;
    bool forward_ = true;
    bool onTheWay_ = false;
    bool ready_ = false;  // a template or a call has said where it leads
    double toWait_ = 0;
    std::int64_t setOutIn_ = 0;  // the frame; time counts from the next one on

    TEMPLATE_FIELDS(Tween, duration_, delay_, curve_, repeat_, pace_, group_, realTime_, onFinish_)
    TEMPLATE_OPERATIONS(Tween, PlayForward, PlayReverse, Rewind)
};

template <class T>
class TweenOf : public Tween {
public:
    using Value = T;

    const T& from() const { return from_; }
    void SetFrom(const T& from) { from_ = from; }
    const T& to() const { return to_; }
    void SetTo(const T& to) { to_ = to; }

    // What the object has at the moment.
    virtual T current() const = 0;

protected:
    explicit TweenOf(T rest) : from_(rest), to_(rest) {}

    virtual void Set(const T& value) = 0;
    void Show(float share) final {
        if constexpr (std::is_same_v<T, Color>)
            Set(Mix(from_, to_, share));
        else
            Set(from_ + (to_ - from_) * share);
    }

private:
    T from_, to_;

    TEMPLATE_FIELDS(TweenOf, from_, to_)
};

#define ENGINE_TWEEN(Name, T, rest)        \
    class Name final : public TweenOf<T> { \
    public:                                \
        Name() : TweenOf(rest) {}          \
        T current() const override;        \
                                           \
    protected:                             \
        void Set(const T& value) override; \
        TEMPLATE_FIELDS(Name)              \
    };

ENGINE_TWEEN(PositionTween, Vec3, Vec3(0))
ENGINE_TWEEN(ScaleTween, Vec3, Vec3(1))
ENGINE_TWEEN(RotationTween, float, 0)  // degrees about z, any number of turns
ENGINE_TWEEN(AlphaTween, float, 1)     // of a widget or panel
ENGINE_TWEEN(ColorTween, Color, WHITE)
ENGINE_TWEEN(FillTween, float, 1)  // of a sprite
#undef ENGINE_TWEEN

// Leads the object from what it has now to a value, with the tween that it has or a new one. Delay, curve,
// repeat and pace are those of a new one in either case.
template <class Kind>
Ref<Kind> StartTween(SceneObject& object, const typename Kind::Value& to, float seconds) {
    const Ref<Kind> tween = object.GetOrAddComponent<Kind>();
    if (!tween) return tween;
    tween->SetFrom(tween->current());
    tween->SetTo(to);
    tween->SetDuration(seconds);
    tween->SetDelay(0);
    tween->SetCurve({});
    tween->SetRepeat(TweenRepeat::Once);
    tween->SetPace(1);
    tween->Play();
    tween->Rewind();
    return tween;
}

// Plays all tweens of a group on its object and tells once they have all come to their end.
class TweenGroup : public Component {
public:
    void Play(std::int32_t group, bool forward = true, bool withChildren = true, bool rewound = false);
    CallbackList<>& onFinish() { return onFinish_; }

protected:
    void AnimationUpdate() override;

private:
    RefList<Tween> playing_;
    bool finished_ = true;
    CallbackList<> onFinish_;

    TEMPLATE_FIELDS(TweenGroup, onFinish_)
};

}  // namespace engine
