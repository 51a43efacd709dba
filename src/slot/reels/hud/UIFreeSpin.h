// Shows how many free spins are left. While it is shown, no bet can be chosen.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/ui/Label.h"
#include "slot/reels/hud/UIBetChange.h"

namespace Kd521 {

class UIFreeSpin : public SceneObjectBase {
public:
    static constexpr const char* LABEL_COUNT = "count_label";

    void SetCount(std::int32_t n);  // more spins than before make the number jump

protected:
    void OnActivate() override { SetFreeSpinState(true); }
    void OnDeactivate() override { SetFreeSpinState(false); }

private:
    void SetFreeSpinState(bool isFree) {
        if (uiBetChange_) uiBetChange_->SetFreeSpinState(isFree);
    }

    std::int32_t count_ = 0;
    Ref<Label> countLabel_;
    Ref<UIBetChange> uiBetChange_;

    TEMPLATE_FIELDS(UIFreeSpin, uiBetChange_)
};

}  // namespace Kd521
