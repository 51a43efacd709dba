/*
 * Checks whether one prize can be given to the player, asks the server for it and passes the
 * resulting record to the caller.
 */
#include "data/reward/PrizeExchanger.h"

#include "data/Work.h"
#include "data/reward/ExchangePrizeDataManager.h"
#include "data/store/WorkItem.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"

namespace Kd521 {

PrizeExchanger::PrizeExchanger(const std::string& prizeID, UserExchangePrizeParam userPrize)
    : PrizeExchanger(ExchangePrizeDataManager::GetParam(prizeID), std::move(userPrize)) {}

bool PrizeExchanger::CanExchange() const {
    // The empty checks come first, so the wallet and the event are only asked about a real prize.
    // The wallet must also have room for the whole amount.
    return !prize_.IsNull() && userPrizeData_ && userPrizeData_.CanExchange() &&
           Work::item()->Get(prize_.itemID()).CanAdd(prize_.num()) && prize_.UserHasRequiredItems();
}

void PrizeExchanger::Exchange(Completion callback) {
    if (!CanExchange()) return;
    // The lambda owns its record and callback and does not use `this`, so the exchanger may be
    // gone when the answer comes.
    GameConnectionManager::ExchangePrize(
        prize_.prizeID(), [userPrize = userPrizeData_,
                           callback = std::move(callback)](const GameResponseParam& response) mutable {
            const auto received = response.result<UserExchangePrizeParam>();
            // An empty record counts as a refusal, like a missing one.
            const bool isGiven = received && !received.isEmpty();
            if (isGiven) userPrize.IncrExchangeCount();
            callback(isGiven ? received : UserExchangePrizeParam(nullptr));
        });
}

}  // namespace Kd521
