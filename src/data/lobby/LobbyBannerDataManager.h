// The banners of the lobby.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// Leads to a store, while there is a sale.
class StoreBannerDataParam : public PjSystem::JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, bannerID)
    JSON_FIELD(std::string, actParam)  // the kind of the shop, a name of ShopType
    JSON_FIELD(std::string, termID)

    const std::string& GetKey() const { return bannerID(); }
};

// Loads its tables; so far only those of the stores are read.
class LobbyBannerDataManager : public ParamDataManagerBase<LobbyBannerDataManager> {
public:
    static std::vector<StoreBannerDataParam> GetStoreBannerParams() {
        std::vector<StoreBannerDataParam> banners;
        if (!instance()) return banners;
        for (const auto& [id, banner] : instance()->storeBanners_) banners.push_back(banner);
        return banners;
    }

private:
    enum File { EVENT_BANNER_PARAM, CAMPAIGN_BANNER_PARAM, STORE_BANNER_PARAM };

    std::vector<std::string> GetURL() const override {
        return {"Json/lobby/eventBannerData", "Json/lobby/campaignBannerData", "Json/lobby/storeBannerData"};
    }
    void ClearAllDic() override { storeBanners_.clear(); }
    void CreateDic(std::int32_t idx, const JsonValue& json) override {
        if (idx == STORE_BANNER_PARAM) CreateParamData(storeBanners_, json);
    }

    Dictionary<std::string, StoreBannerDataParam> storeBanners_;
};

}  // namespace Kd521
