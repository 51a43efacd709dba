// The banners of the lobby.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// Loads its tables; nothing reads them yet.
class LobbyBannerDataManager : public ParamDataManagerBase<LobbyBannerDataManager> {
    std::vector<std::string> GetURL() const override {
        return {"Json/lobby/eventBannerData", "Json/lobby/campaignBannerData", "Json/lobby/storeBannerData"};
    }
};

}  // namespace Kd521
