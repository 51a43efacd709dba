// How far the player's items reach for a prize.
#pragma once

#include "data/reward/ExchangePrizeDataParam.h"
#include "ui/widget/numbers/UIGauge.h"

namespace Kd521 {

class UIItemGauge : public UIGauge {
public:
    void Init(const ExchangePrizeDataParam& exchangePrize);
    float ratio() const;  // above 1 with more than it takes

private:
    std::int64_t ItemCount() const;

    ExchangePrizeDataParam exchangePrize_;
};

}  // namespace Kd521
