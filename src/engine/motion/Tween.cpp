/*
 * Leads a value along a curve and tells when it arrives. A tween sets out when it is activated and
 * ready; each later step goes through Advance, which turns time into progress_ and has Show apply
 * the curve's value. progress_ is measured from the first value to the last in both directions, so
 * a reverse run goes from 1 to 0. Finish disables the tween, which is also how TweenGroup sees
 * that its tweens are done.
 */
#include "engine/motion/Tween.h"

#include "engine/FieldReader.h"
#include "engine/World.h"
#include "engine/ui/Sprite.h"

namespace engine {

REGISTER_COMPONENT(Tween)
REGISTER_COMPONENT(TweenOf<Vec3>)
REGISTER_COMPONENT(TweenOf<Color>)
REGISTER_COMPONENT(TweenOf<float>)
REGISTER_COMPONENT(PositionTween)
REGISTER_COMPONENT(ScaleTween)
REGISTER_COMPONENT(RotationTween)
REGISTER_COMPONENT(AlphaTween)
REGISTER_COMPONENT(ColorTween)
REGISTER_COMPONENT(FillTween)
REGISTER_COMPONENT(TweenGroup)

void Tween::Play(bool forward) {
    forward_ = forward;
    ready_ = true;
    // Under way only the direction changes: it turns round where it is, without a new delay.
    if (enabled() && onTheWay_) return;
    onTheWay_ = false;
    SetEnabled(true);
    // A tween that was enabled before it was ready has not set out yet. If it has by now, this
    // changes nothing, as SetOut takes the delay only once.
    if (active()) OnActivate();
}

void Tween::Rewind() {
    // The direction decides which end is the beginning, so Play has to come before Rewind.
    progress_ = forward_ ? 0 : 1;
    // The next SetOut waits for the whole delay again, while the first value already shows.
    onTheWay_ = false;
    Show(curve_.At(progress()));
}

void Tween::MoveAtOnce() {
    if (!active() || setOutIn_ != CurrentFrameTime().frame) return;
    SetOut();
    Advance();
}

void Tween::SetOut() {
    if (std::exchange(onTheWay_, true)) return;
    toWait_ = delay_;
}

void Tween::OnActivate() {
    setOutIn_ = CurrentFrameTime().frame;
    // Code that has just added the tween still has to say where it leads.
    if (!ready_) return;
    SetOut();
    if (toWait_ <= 0) Show(curve_.At(progress()));
}

void Tween::AnimationUpdate() {
    SetOut();
    // Reached when Play is called at the end; finishing here instead of there leaves time to add
    // callbacks.
    if (repeat_ == TweenRepeat::Once && IsAtEnd()) return Finish();
    if (setOutIn_ != CurrentFrameTime().frame) Advance();
}

void Tween::Advance() {
    constexpr double ROUNDING = 1e-6;
    const Clock& clock = World::current().clock();
    toWait_ -= realTime_ || object().usesRealTime() ? clock.unscaledDeltaTime() : clock.deltaTime();
    if (toWait_ > ROUNDING) return;
    // Time beyond the delay counts for the way: with 0.01 left, a frame of 0.03 passes 0.02. Later
    // frames start from 0 and pass in full.
    const double passed = -std::exchange(toWait_, 0);

    double way = (forward_ ? progress_ : 1 - progress_) + (duration_ > 0 ? passed / duration_ : 1);
    if (repeat_ == TweenRepeat::Once) {
        // IsAtEnd compares exactly, so a sum that falls just short is set to the end.
        if (way > 1 - ROUNDING) way = 1;
    } else if (way >= 1) {
        const double turns = std::floor(way);
        way -= turns;
        // Only an odd number of turns changes the direction: forward to 1.25 becomes 0.25 of the
        // way back, a progress of 0.75.
        if (repeat_ == TweenRepeat::PingPong && std::fmod(turns, 2) == 1) forward_ = !forward_;
    }
    progress_ = forward_ ? way : 1 - way;
    // Progress grows in every frame; only showing it waits for the pace. The end of a single run
    // is shown in any frame.
    if (pace_ <= 1 || CurrentFrameTime().frame % pace_ == 0 || IsAtEnd()) Show(curve_.At(progress()));
    if (repeat_ == TweenRepeat::Once && IsAtEnd()) Finish();
}

void Tween::Finish() {
    onTheWay_ = false;
    // Disabled before the callbacks run, so that one of them can play the tween again.
    SetEnabled(false);
    onFinish_.Run();
}

// --- what they lead ---

Vec3 PositionTween::current() const {
    return object().position();
}
void PositionTween::Set(const Vec3& value) {
    object().SetPosition(value);
}

Vec3 ScaleTween::current() const {
    return object().scale();
}
void ScaleTween::Set(const Vec3& value) {
    object().SetScale(value);
}

float RotationTween::current() const {
    return object().rotation();
}
void RotationTween::Set(const float& value) {
    object().SetRotation(value);
}

float AlphaTween::current() const {
    const auto visual = GetComponent<Visual>();
    // Without a visual it reads as 1, and Set does nothing.
    return visual ? visual->alpha() : 1;
}
void AlphaTween::Set(const float& value) {
    if (const auto visual = GetComponent<Visual>()) visual->SetAlpha(value);
}

Color ColorTween::current() const {
    const auto widget = GetComponent<Widget>();
    return widget ? widget->color() : WHITE;
}
void ColorTween::Set(const Color& value) {
    if (const auto widget = GetComponent<Widget>()) widget->SetColor(value);
}

float FillTween::current() const {
    const auto sprite = GetComponent<Sprite>();
    return sprite ? sprite->fill() : 1;
}
void FillTween::Set(const float& value) {
    if (const auto sprite = GetComponent<Sprite>()) sprite->SetFill(value);
}

// --- groups ---

void TweenGroup::Play(std::int32_t group, bool forward, bool withChildren, bool rewound) {
    // A new call forgets the tweens of the last one, which run on unwatched.
    playing_.clear();
    const auto all =
        withChildren ? object().GetComponentsInChildren<Tween>(true) : object().GetComponents<Tween>();
    for (const auto& tween : all) {
        if (tween->group() != group) continue;
        tween->Play(forward);
        if (rewound) tween->Rewind();
        playing_.push_back(tween);
    }
    finished_ = false;
}

void TweenGroup::AnimationUpdate() {
    // Tweens that are gone count as done, and so does a group without members; one that loops
    // holds the group open until it is disabled.
    if (finished_ ||
        std::ranges::any_of(playing_, [](const auto& tween) { return tween && tween->enabled(); }))
        return;
    // Set before the callbacks, as one of them may call Play, which clears it.
    finished_ = true;
    onFinish_.Run();
}

}  // namespace engine
