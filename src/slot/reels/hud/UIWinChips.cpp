/*
 * Writes the current win into a number label and drives an animator with it. The last two wins are
 * kept, so that SetWinChip can tell a new total from a repeated one.
 */
#include "slot/reels/hud/UIWinChips.h"

#include "engine/FieldReader.h"
#include "ui/widget/motion/AnimatorExtension.h"

namespace Kd521 {

REGISTER_COMPONENT(UIWinChips)

void UIWinChips::OnStart() {
    ShowAtOnce(GetWinChip());  // 0, unless the controller has set a win before
    Init();
}

const Ref<Number>& UIWinChips::number() {
    if (!number_) number_ = SafeGetComponentInChildren<Number>(&object(), LABEL);
    return number_;
}

void UIWinChips::ShowAtOnce(std::int64_t chips) {
    constexpr float AT_ONCE = -1;
    if (number()) number()->SetChips(chips, AT_ONCE);
}

void UIWinChips::SetWinChip(std::int64_t l, std::int32_t level, bool isFreeSpin) {
    preWinChipNum_ = std::exchange(curWinChipNum_, l);
    ShowAtOnce(l);
    const auto animator = GetAnimator(&object());
    if (level >= 1) EnableWithSetInteger(animator, "Level", level);
    // In free spins a total of 500 after 500 triggers no Hit, while 700 after 500 does. Outside
    // them a repeated win of 500 triggers it again.
    if (l >= 1 && (!isFreeSpin || l != preWinChipNum_)) EnableWithSetTrigger(animator, "Hit");
}

void UIWinChips::ResetAnimation() {
    constexpr float SECONDS = 2;
    const auto animator = GetAnimator(&object());
    EnableWithSetTrigger(animator, "Reset");
    EnableWithSetInteger(animator, "Level", 0);
    if (number()) number()->SetChips(0, SECONDS);
}

}  // namespace Kd521
