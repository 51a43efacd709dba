/*
 * Helpers that find an animator, set its parameters and measure its clips. Each one that takes an
 * animator first checks that there is one, so callers can pass on the result of GetAnimator
 * unchecked. Lengths come from the animator in seconds and are turned into whole milliseconds in
 * one place, MilliSeconds.
 */
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd521 {

using namespace engine;

Ref<Animator> GetAnimator(const ObjectRef& object) {
    return SafeGetComponentInChildren<Animator>(object, true);
}

void EnableWithSetTrigger(const Ref<Animator>& animator, std::string_view trigger) {
    if (!animator) return;
    animator->SetEnabled(true);
    animator->SetTrigger(trigger);
}

void EnableWithSetInteger(const Ref<Animator>& animator, std::string_view name, std::int32_t value) {
    if (!animator) return;
    animator->SetEnabled(true);
    animator->SetInt(name, value);
}

void EnableWithSetBool(const Ref<Animator>& animator, std::string_view name, bool value) {
    if (!animator) return;
    animator->SetEnabled(true);
    animator->SetBool(name, value);
}

// Clears triggers that were set but not yet used up, so that they cannot start a transition later.
// Integers, bools and other parameters keep their values.
void ResetAllTriggers(const Ref<Animator>& animator) {
    if (!animator) return;
    for (const MotionParameter& parameter : animator->parameters()) {
        if (parameter.kind == MotionParameter::Kind::Trigger) animator->ResetTrigger(parameter.name);
    }
}

// Without an animator the answer is false, the same as for an animator in another state.
bool IsSameName(const Ref<Animator>& animator, std::string_view state, std::int32_t layer) {
    return animator && animator->IsIn(state, layer);
}

namespace {

// A clip of 1.2345 seconds has 1234 milliseconds.
std::int32_t MilliSeconds(double seconds) {
    // The cast cuts off decimals, and a product can fall just short of a whole number: 1.005 *
    // 1000 gives 1004.9999999999999, which would become 1004 instead of 1005. The addend is too
    // small to lift a true fraction such as 1234.5.
    constexpr double ROUNDING = 1e-6;
    return static_cast<std::int32_t>(seconds * 1000 + ROUNDING);
}

}  // namespace

float AnimUtil::GetAnimationMotionLength(const Ref<Animator>& animator, std::string_view motionName) {
    return animator ? static_cast<float>(animator->ClipLength(motionName)) : 0;
}

std::int32_t AnimUtil::GetAnimationMotionLengthMilliSecond(const Ref<Animator>& animator,
                                                           std::string_view motionName) {
    return animator ? MilliSeconds(animator->ClipLength(motionName)) : 0;
}

float AnimUtil::GetCurrentAnimationClipLength(const Ref<Animator>& animator) {
    return animator ? static_cast<float>(animator->length()) : 0;
}

std::int32_t AnimUtil::GetCurrentAnimationClipLengthMilliSecond(const Ref<Animator>& animator) {
    return animator ? MilliSeconds(animator->length()) : 0;
}

}  // namespace Kd521
