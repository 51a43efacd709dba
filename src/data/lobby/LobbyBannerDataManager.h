// The banners of events, campaigns and stores, each list in the order of its table.
#pragma once

#include "data/lobby/LobbyBannerRecords.h"

namespace Kd521 {

class LobbyBannerDataManager : public ParamDataManagerBase<LobbyBannerDataManager> {
public:
    static StageEventBannerDataParam GetStageEventBannerParam(const std::string& bannerID) {
        return GetRow(&LobbyBannerDataManager::events_, bannerID);
    }
    // The table is keyed by bannerID, so a search by event has to test the eventID of the rows.
    // Nothing here keeps two banners from naming the same event.
    static StageEventBannerDataParam GetStageEventBannerParamFromEventID(const std::string& eventID);
    static std::vector<StageEventBannerDataParam> GetStageEventBannerParams() {
        return GetRows(&LobbyBannerDataManager::events_);
    }
    static CampaignBannerDataParam GetCampaignBannerParam(const std::string& bannerID) {
        return GetRow(&LobbyBannerDataManager::campaigns_, bannerID);
    }
    static std::vector<CampaignBannerDataParam> GetCampaignBannerParams() {
        return GetRows(&LobbyBannerDataManager::campaigns_);
    }
    static StoreBannerDataParam GetStoreBannerParam(const std::string& bannerID) {
        return GetRow(&LobbyBannerDataManager::stores_, bannerID);
    }
    static std::vector<StoreBannerDataParam> GetStoreBannerParams() {
        return GetRows(&LobbyBannerDataManager::stores_);
    }

private:
    // These numbers are positions in the list of GetURL, and CreateDic chooses the table by them,
    // so a new file needs the same place in both.
    enum JSON_URL_TYPE { EVENT_BANNER_PARAM, CAMPAIGN_BANNER_PARAM, STORE_BANNER_PARAM };

    std::vector<std::string> GetURL() const override {
        return {"Json/lobby/eventBannerData", "Json/lobby/campaignBannerData", "Json/lobby/storeBannerData"};
    }
    void ClearAllDic() override;
    void CreateDic(std::int32_t idx, const JsonValue& json) override;

    // Each table is filled by itself, so the same bannerID may stand in two of them; an id has to
    // be looked up with the getter of its own kind.
    Dictionary<std::string, StageEventBannerDataParam> events_;
    Dictionary<std::string, CampaignBannerDataParam> campaigns_;
    Dictionary<std::string, StoreBannerDataParam> stores_;
};

}  // namespace Kd521
