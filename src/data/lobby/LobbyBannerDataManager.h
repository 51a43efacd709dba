// The banners of events, campaigns and stores, each list in the order of its table.
#pragma once

#include "data/lobby/LobbyBannerRecords.h"

namespace Kd521 {

class LobbyBannerDataManager : public ParamDataManagerBase<LobbyBannerDataManager> {
public:
    static StageEventBannerDataParam GetStageEventBannerParam(const std::string& bannerID) {
        return GetRow(&LobbyBannerDataManager::events_, bannerID);
    }
    static StageEventBannerDataParam GetStageEventBannerParamFromEventID(const std::string& eventID);
    static std::vector<StageEventBannerDataParam> GetStageEventBannerParams() {
        return Rows(&LobbyBannerDataManager::events_);
    }
    static CampaignBannerDataParam GetCampaignBannerParam(const std::string& bannerID) {
        return GetRow(&LobbyBannerDataManager::campaigns_, bannerID);
    }
    static std::vector<CampaignBannerDataParam> GetCampaignBannerParams() {
        return Rows(&LobbyBannerDataManager::campaigns_);
    }
    static StoreBannerDataParam GetStoreBannerParam(const std::string& bannerID) {
        return GetRow(&LobbyBannerDataManager::stores_, bannerID);
    }
    static std::vector<StoreBannerDataParam> GetStoreBannerParams() {
        return Rows(&LobbyBannerDataManager::stores_);
    }

private:
    enum JSON_URL_TYPE { EVENT_BANNER_PARAM, CAMPAIGN_BANNER_PARAM, STORE_BANNER_PARAM };
    template <class Row>
    using Table = Dictionary<std::string, Row>;

    std::vector<std::string> GetURL() const override {
        return {"Json/lobby/eventBannerData", "Json/lobby/campaignBannerData", "Json/lobby/storeBannerData"};
    }
    void ClearAllDic() override;
    void CreateDic(std::int32_t idx, const JsonValue& json) override;

    template <class Row>
    static std::vector<Row> Rows(Table<Row> LobbyBannerDataManager::* table) {
        std::vector<Row> rows;
        if (!instance()) return rows;
        for (const auto& [id, row] : instance().get()->*table) rows.push_back(row);
        return rows;
    }

    Table<StageEventBannerDataParam> events_;
    Table<CampaignBannerDataParam> campaigns_;
    Table<StoreBannerDataParam> stores_;
};

}  // namespace Kd521
