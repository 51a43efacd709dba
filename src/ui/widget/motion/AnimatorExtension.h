// What screens do with animators all the time. Without an animator nothing happens.
#pragma once

#include "core/SceneObjects.h"
#include "engine/motion/Animator.h"

namespace Kd521 {

// The first one on the object or below it, inactive ones included.
Ref<Animator> GetAnimator(const ObjectRef& object);

// Animators that have nothing to do are often switched off; these switch them on first.
void EnableWithSetTrigger(const Ref<Animator>& animator, std::string_view trigger);
void EnableWithSetInteger(const Ref<Animator>& animator, std::string_view name, std::int32_t value);
void EnableWithSetBool(const Ref<Animator>& animator, std::string_view name, bool value);

void ResetAllTriggers(const Ref<Animator>& animator);

// Whether the animator stands in the state.
bool IsSameName(const Ref<Animator>& animator, std::string_view state, std::int32_t layer = 0);

// Lengths are 0 for an unknown clip.
class AnimUtil {
public:
    static float GetAnimationMotionLength(const Ref<Animator>& animator, std::string_view motionName);
    static std::int32_t GetAnimationMotionLengthMilliSecond(const Ref<Animator>& animator,
                                                            std::string_view motionName);
    static float GetCurrentAnimationClipLength(const Ref<Animator>& animator);
    static std::int32_t GetCurrentAnimationClipLengthMilliSecond(const Ref<Animator>& animator);
    static bool IsCurrentStateHashEqual(const Ref<Animator>& animator, std::string_view state) {
        return IsSameName(animator, state);
    }
};

}  // namespace Kd521
