// The one way to the phone's service for rewarded ads. An ad that was watched to its end is paid by the
// server:
//
//     if (AdsServiceManager::IsAdReady("RewardedAd001"))
//         AdsServiceManager::ShowRewardedAd(AdsPlacementIds::RewardedAd001);
#pragma once

#include "core/SingletonSceneObject.h"
#include "data/reward/WorkRewardedAd.h"
#include "net/ClientLogCode.h"

namespace Kestrune::EngineServices {

// The game's account at the service.
struct AdsServiceGameId {
    static constexpr const char* AndroidGameId = "kd521-android";
    static constexpr const char* IosGameId = "kd521-ios";
};

class AdsServiceManager : public SingletonSceneObject<AdsServiceManager> {
public:
    static bool IsAdReady(const std::string& placement);
    static void InitializeAd();
    static void ShowRewardedAd(AdsPlacementIds placement);
    // The names of placements, as each gets an ad. For as long as the manager lives.
    static Stream<std::string> OnAdReadyAsObservable();

protected:
    void OnInitialize() override;

private:
    static void InitFamiliesPolicy();
    void SendLogOnce(ClientLogCode::ID code, const char* key, std::string_view value);
    void ListenToEnds();
    void OnAdDidFinish();
    void OnFinishAnswered(const GameResponseParam& answer);
    void OnAdsError();

    inline static bool testMode = false;

    bool DidSendLog = false;
    Subject<std::string> OnAdReadySubject;
    Subject<bool> OnAdDidFinishSubject;
    Subject<bool> OnAdsErrorSubject;
    Subscriptions ends_;
    AdsPlacementIds PlayingAdId = AdsPlacementIds::None;
};

}  // namespace Kestrune::EngineServices
