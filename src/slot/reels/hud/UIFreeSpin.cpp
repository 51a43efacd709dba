/*
 * Writes the number of free spins and animates it when it grows.
 */
#include "slot/reels/hud/UIFreeSpin.h"

#include "core/SceneObjects.h"
#include "engine/FieldReader.h"
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd521 {

REGISTER_COMPONENT(UIFreeSpin)

void UIFreeSpin::SetCount(std::int32_t n) {
    if (!countLabel_) countLabel_ = SafeGetComponentInChildren<Label>(&object(), LABEL_COUNT);
    if (!countLabel_) return;
    countLabel_->SetText(std::to_string(n));
    // The exchange stores n and yields the old count: 3 to 5 triggers the jump, 5 to 4 does not.
    if (n > std::exchange(count_, n)) EnableWithSetTrigger(GetAnimator(&countLabel_->object()), "Hit");
}

}  // namespace Kd521
