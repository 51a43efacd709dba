// Not used by the game so far. Exchanges the player's items for one prize.
#pragma once

#include "data/reward/WorkExchangePrize.h"

namespace Kd521 {

class PrizeExchanger {
public:
    using Completion = Callback<UserExchangePrizeParam>;

    PrizeExchanger(const std::string& prizeID, UserExchangePrizeParam userPrize);
    PrizeExchanger(ExchangePrizeDataParam prize, UserExchangePrizeParam userPrize)
        : prize_(std::move(prize)), userPrizeData_(std::move(userPrize)) {}

    bool CanExchange() const;
    // The callback gets the player's record of the prize, or none when the server refuses. It does not run
    // for a prize that cannot be exchanged.
    void Exchange(Completion callback);

private:
    ExchangePrizeDataParam prize_;
    UserExchangePrizeParam userPrizeData_;
};

}  // namespace Kd521
