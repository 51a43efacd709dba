// When an ad can be watched for a reward, for each place that offers one.
#pragma once

#include "core/WorkBase.h"
#include "net/ApiRequestBase.h"

namespace Kd521 {

// One place, and how often an ad can be watched there.
class RewardedAdParam : public PjSystem::JsonConverter {
public:
    using JsonConverter::JsonConverter;
};

class GetRewardedAdInfoResponse : public PjSystem::JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(RewardedAdParam, rewardedAdParam)
};

class ApiGetRewardedAdInfoRequest
    : public ApiRequest<GameRequestCode::ID::GET_REWARDED_AD_INFO, GetRewardedAdInfoResponse> {
public:
    explicit ApiGetRewardedAdInfoRequest(Completion onComplete) : ApiRequest(std::move(onComplete)) {
        RequestParam.Add("target", "all");
    }
};

// Nobody offers ads yet.
class WorkRewardedAd : public PjSystem::WorkBase {
public:
    void SetAllRewardedAdInfo(const PjSystem::JsonList<RewardedAdParam>& places) {}
};

}  // namespace Kd521
