// The pictures of bonus games.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

class BonusGameImageParam : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::int64_t, id)
    JSON_FIELD(std::string, slot)       // the machine's id
    JSON_FIELD(std::string, scoreName)  // of the card
    JSON_FIELD(std::string, sprite)     // that the card shows
    JSON_FIELD(std::string, atlas)
};

class BonusGameImageDataManager : public ParamDataManagerBase<BonusGameImageDataManager> {
public:
    // An empty row when the machine has no such card.
    static BonusGameImageParam GetImageParam(const std::string& slotID, const std::string& scoreName);

private:
    std::vector<std::string> GetURL() const override { return {"Json/bonusGame/bonusGameImageData"}; }
    void ClearAllDic() override { dic_.clear(); }
    void CreateDic(std::int32_t idx, const JsonValue& json) override;

    // By machine, then by score name.
    Dictionary<std::string, Dictionary<std::string, BonusGameImageParam>> dic_;
};

}  // namespace Kd521
