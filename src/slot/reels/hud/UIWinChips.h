// Shows what a spin has won, or all free spins together.
#pragma once

#include "ui/widget/numbers/Number.h"
#include "ui/window/UISlotButtonBase.h"

namespace Kd521 {

class UIWinChips : public UISlotButtonBase {
public:
    static constexpr const char* LABEL = "l_UiWin_numeber";

    // `level` is that of a big win, or 0.
    void SetWinChip(std::int64_t l, std::int32_t level, bool isFreeSpin);
    void RemoveWinChip(std::int64_t l) { ShowAtOnce(l); }
    void ResetAnimation();
    std::int64_t GetWinChip() const { return curWinChipNum_; }

protected:
    void OnStart() override;

private:
    const Ref<Number>& number();
    void ShowAtOnce(std::int64_t chips);

    std::int64_t curWinChipNum_ = 0;
    std::int64_t preWinChipNum_ = 0;
    Ref<Number> number_;
};

}  // namespace Kd521
