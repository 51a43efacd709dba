// When an ad can be watched for a reward, for each place that offers one. The server decides; the client
// counts down between its answers:
//
//     Work::rewardedAdStatus()->GetRewardedAdItem(AdsPlacementIds::RewardedAd001)->AdStateReactiveProperty
#pragma once

#include "core/Dictionary.h"
#include "core/WorkBase.h"
#include "data/player/UserRecords.h"
#include "engine/Reactive.h"
#include "net/ApiRequestBase.h"

namespace Kd521 {

// The places, under the names that the ads service and the server know.
ENUM(AdsPlacementIds, None,
     RewardedAd001,  // the lobby
     RewardedAd002)  // beside the reels

ENUM(AdState, Ready, CoolDown, ReachedLimit,
     WatchingAd,   // also after an ad that was broken off, until the server's next answer
     AdDidFinish,  // and the server is asked for the reward
     NotInitialized)

// How often an ad can be watched at a place. Times are Unix milliseconds.
class RewardedAdParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_ENUM(AdsPlacementIds, rewardID, AdsPlacementIds::None)
    JSON_FIELD(std::int32_t, maxCount)  // in a period
    JSON_FIELD(std::int32_t, remainCount)
    JSON_FIELD(std::int64_t, newAvailableTime)
    JSON_FIELD(std::int64_t, nextCountResetTime)  // when the next period begins
};

class GetRewardedAdInfoResponse : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(RewardedAdParam, rewardedAdParam)
};

class FinishRewardedAdResponse : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(UserBalanceParam, balance)
    JSON_FIELD(RewardedAdParam, rewardedAdParam)
    JSON_FIELD(std::int64_t, obtainedGem)
};

class ApiGetRewardedAdInfoRequest
    : public ApiRequest<GameRequestCode::ID::GET_REWARDED_AD_INFO, GetRewardedAdInfoResponse> {
public:
    explicit ApiGetRewardedAdInfoRequest(Completion onComplete) : ApiRequest(std::move(onComplete)) {
        RequestParam.Add("target", "all");
    }
};

// One place that offers ads. Its times are the seconds that are left; 0 and less mean that there is no wait.
class WorkRewardedAdItem : public Object {
public:
    WorkRewardedAdItem();

    static constexpr std::int64_t CooldownTime = 1200;  // seconds, until the server's answer replaces it

    void SetRewardedAdInfo(const RewardedAdParam& info);
    void AdDidFinish();
    void AdNotFinished() { AdStateReactiveProperty = AdState::WatchingAd; }
    void Reset();  // to be called when a new period begins

    std::int32_t MaxCount = 0;
    Reactive<std::int32_t> RemainCount{0};
    Reactive<std::int64_t> NewAvailableTime{0};
    Reactive<std::int64_t> NextCountResetTime{0};
    Reactive<AdState> AdStateReactiveProperty{AdState::CoolDown};

private:
    // Takes a second off `time` for each second of game time, which stands still under some windows.
    struct CountDownTimer {
        Reactive<std::int64_t>& time;
        std::int64_t left = 0;
        double waited = 0;

        void Start(std::int64_t seconds);
        void Advance(double seconds);
    };

    void JudgeAdState();
    void OnShownChanged(bool isShown);
    void MakeUpForSleep(double passed);

    CountDownTimer newAvailableTimer_{NewAvailableTime};
    CountDownTimer nextCountResetTimer_{NextCountResetTime};
    std::int64_t lastFrameTime_ = 0;   // Unix milliseconds
    std::int64_t AppNonFocusTime = 0;  // when the game was hidden, Unix milliseconds; 0 without a countdown
};

class WorkRewardedAd : public WorkBase {
public:
    void Init() override;

    // Asks the server anew. The callback runs in any case.
    void UpdateAll(Callback<> callback = {});
    void SetAllRewardedAdInfo(const JsonList<RewardedAdParam>& places);
    void SetSpecificRewardedAdInfo(const RewardedAdParam& info);

    Ref<WorkRewardedAdItem> GetRewardedAdItem(AdsPlacementIds placement) const;  // none for `None`

    // An ad has come to its end, or was broken off.
    void AdFinished(AdsPlacementIds placement, bool didFinish);
    void ResetAll();

private:
    static void DisplayErrorWindow();

    Dictionary<AdsPlacementIds, Ref<WorkRewardedAdItem>> RewardedAdDictionary;
};

}  // namespace Kd521
