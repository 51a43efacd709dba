// Prizes for collected items, and the shop that sells cards for gems.
#include "server/Operation.h"

namespace server {
namespace {

JsonValue UpdatePrizes(Call&) {
    return Record({{"exchangeCount", 0}, {"receivedPrizeIDList", List()}});
}

JsonValue GetShopList(Call&) {
    return Record({{"shopList", List()}, {"end", 0}});
}

}  // namespace

Topic ExchangeTopic() {
    return {{
        {62, "UPDATE_EXCHANGE_PRIZE", UpdatePrizes, Operation::Is::Transaction},
        {71, "SHOP_LIST", GetShopList},
    }};
}

}  // namespace server
