// A label that shows a number and counts to the next one:
//
//     total->SetText(std::int64_t{2'500'000}, 1.5F);
//     total->SetChips(chips, 1.5F, {this, &Wallet::OnCounted});
#pragma once

#include "ui/widget/numbers/CountingLabel.h"

namespace Kd384varn {

class Number : public CountingLabel {
public:
    // Counts evenly for so many seconds; without any time it shows the value at once.
    void SetText(TaggedNumber value, float smoothTime);

protected:
    std::string TextOf(float number) const override;
};

}  // namespace Kd384varn
