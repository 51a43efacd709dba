// What each level of a player needs.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

// One row of the level table; its own level number serves as its key.
class PlayerLevelDataParam : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::int64_t, level)
    JSON_FIELD(std::int64_t, exp)  // in all, not since the level before

    std::int64_t GetKey() const { return level(); }
};

// Holds the rows of a single file, so CreateDic has no need to look at `idx`.
class PlayerLevelDataManager : public ParamDataManagerBase<PlayerLevelDataManager> {
public:
    static PlayerLevelDataParam GetPlayerLevelDataParam(std::int64_t level) {
        return GetRow(&PlayerLevelDataManager::dic_, level);
    }

private:
    std::vector<std::string> GetURL() const override { return {"Json/player/PlayerLevelTable"}; }
    void ClearAllDic() override { dic_.clear(); }
    void CreateDic(std::int32_t idx, const JsonValue& json) override { CreateParamData(dic_, json); }

    // Keyed by level, so a look-up takes the level itself and not a row position.
    Dictionary<std::int64_t, PlayerLevelDataParam> dic_;
};

}  // namespace Kd521
