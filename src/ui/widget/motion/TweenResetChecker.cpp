/*
 * Rewinds the tweens of one group, inactive ones included, when a flag is set.
 */
#include "ui/widget/motion/TweenResetChecker.h"

#include "engine/FieldReader.h"
#include "engine/motion/Tween.h"

namespace Kd521 {

REGISTER_COMPONENT(TweenResetChecker)

void TweenResetChecker::FrameUpdate() {
    // Cleared as it is read, so one setting gives one rewind.
    if (!std::exchange(reset, false)) return;
    for (const auto& tween : object().GetComponentsInChildren<Tween>(true)) {
        if (tween->group() == tweenGroup) tween->Rewind();
    }
}

}  // namespace Kd521
