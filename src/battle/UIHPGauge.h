// The gauge of a boss's hit points. It falls as the player sees the blows, not when they are counted.
#pragma once

#include <optional>

#include "data/battle/HPDataParam.h"
#include "ui/widget/numbers/UIGauge.h"

namespace Kd521 {

class UIHPGauge : public UIGauge {
public:
    void Init(const HPDataParam& data);

protected:
    void FrameUpdate() override;

private:
    std::optional<HPModel> model_;
};

}  // namespace Kd521
