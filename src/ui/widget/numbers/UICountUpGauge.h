// Fills up with the damage that has been dealt to a boss.
#pragma once

#include "data/battle/HPDataParam.h"
#include "ui/widget/numbers/UIGauge.h"

namespace Kd521 {

class CountUpGaugeModel {
public:
    explicit CountUpGaugeModel(HPDataParam hpData) : hpData_(std::move(hpData)) {}

    std::int64_t value() const { return maxValue() - hpData_.hp(); }
    std::int64_t maxValue() const { return hpData_.maxHP(); }
    // The damage that the player has been shown.
    std::int64_t displayValue() const { return maxValue() - hpData_.displayHP(); }
    float ratio() const {
        return maxValue() == 0 ? 0 : static_cast<float>(displayValue()) / static_cast<float>(maxValue());
    }

private:
    HPDataParam hpData_;
};

class UICountUpGauge : public UIGauge {
public:
    // Follows these hit points from now on.
    void Init(HPDataParam hpParam);

protected:
    void FrameUpdate() override;

private:
    std::optional<CountUpGaugeModel> model_;
};

}  // namespace Kd521
