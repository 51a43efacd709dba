// Films that a player watches for a reward.
#include "server/Operation.h"

namespace server {
namespace {

JsonValue GetRewardedAds(Call&) {
    return Record({{"rewardedAdParam", List()}});
}

}  // namespace

Topic AdTopic() {
    return {{{86, "GET_REWARDED_AD_INFO", GetRewardedAds, Operation::Is::Transaction}}};
}

}  // namespace server
