// How near the player is to a reward card of an event.
#pragma once

#include "ui/widget/numbers/UIGauge.h"

namespace Kd521 {

class UIEventRewardCardGauge : public UIGauge {
public:
    virtual float ratio() const { return 0; }  // from 0 to 1
    std::int64_t count() const { return count_; }
    virtual void Init(std::int64_t count) {
        count_ = count;
        SetRatio(ratio(), count, false);
    }

protected:
    std::int64_t count_ = 0;
};

// A card of the event's store is bought at once: there is no progress to show.
class UIEventRewardExchangeStoreCardGauge : public UIEventRewardCardGauge {
public:
    float ratio() const override { return 0; }
};

}  // namespace Kd521
