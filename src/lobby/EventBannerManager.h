// When older banners are shown, and what a tap on any banner does.
#pragma once

#include "data/lobby/LobbyDataManager.h"
#include "engine/Routine.h"
#include "ui/dialog/info/InfoWindowManager.h"
#include "ui/window/Button.h"

namespace Kd521 {

class EventBannerManager {
public:
    using ButtonRef = Ref<Button>;

    // --- older banners ---
    // The older banners that are shown now, the lowest priority first.
    static std::vector<LobbyBannerParamData> GetValidBannerParamList();
    static bool IsValid(const std::string& bannerID) {
        return IsValid(LobbyDataManager::GetBannerParam(bannerID));
    }

    static bool CheckTerm(const std::string& termID);
    static bool CheckPreview(const std::string& rododiviID);
    static bool CheckSpecialOffer(const std::string& infoID) { return CheckInfo(infoID); }
    static bool CheckBoostedTimeBonus();
    static bool CheckEvent(const std::string& eventRootID);
    static bool CheckUserFlag(const std::string& userFlagID);  // true for a name that is no flag's
    static bool CheckInfo(const std::string& infoID) { return InfoWindowManager::IsValid(infoID); }
    static bool CheckExpBoost(const std::string& expBoostID);
    static bool CheckEventMap(const std::string& termID, const std::string& eventID);

    // --- taps; each call adds one more action to the button ---
    static void SetAction(const std::string& bannerID, const ButtonRef& targetButton);
    static void SetAction(const LobbyBannerBaseDataParam& bannerParam, const ButtonRef& targetButton);

    static void SetJumpRododivi(const std::string& slotID, const ButtonRef& button);
    static void SetOpenInfo(const std::string& infoID, const ButtonRef& button);
    static void SetOpenShop(const ButtonRef& button, const std::string& shopType);
    static void SetOpenExpWindow(const ButtonRef& button);
    static void SetOpenURL(const std::string& url, const ButtonRef& button);
    static void SetOpenFanpage(const std::string& url, const ButtonRef& button) { SetOpenURL(url, button); }
    static void SetOpenSlotsWindow(const ButtonRef& button);
    static void SetOpenSetting(const ButtonRef& button);
    static void SetOpenProfile(const ButtonRef& button);
    static void SetOpenInvite(const ButtonRef& button);
    static void SetOpenUpdateInfo(std::int32_t updateInfoID, const ButtonRef& button);
    static void SetOpenSynchronize(const ButtonRef& button);
    static void SetOpenEventMap(const std::string& eventID, BannerAreaType::ID areaType,
                                const ButtonRef& button);
    static void SetOpenEventMap(const std::string& eventID, const std::string& areaType,
                                const ButtonRef& button) {
        SetOpenEventMap(eventID, BannerAreaType::NAME_TO_ID(areaType), button);
    }
    static void SetOpenBonusRouletteFastRecoveryInfo(const ButtonRef& button);

    static Routine InfoUpdate(Ref<InfoWindowManager> iwm);  // until the queue is complete

private:
    static bool IsValid(const LobbyBannerParamData& banner);
    // What older and current banners have in common.
    static void SetAction(BannerActType::ID actType, const std::string& actParam, std::int32_t updateInfoID,
                          const ButtonRef& button);
};

}  // namespace Kd521
