// Cards that strengthen the player in a stage event.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

class SpecialCardDataParam : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::string, specialCardID)
    JSON_FIELD(std::string, eventID)
    JSON_FIELD(std::string, cardID)
    JSON_FIELD(std::int32_t, num)  // in percent

    const std::string& GetKey() const { return specialCardID(); }
    bool IsOwned() const;
};

class SpecialCardDataManager : public ParamDataManagerBase<SpecialCardDataManager> {
public:
    static std::vector<SpecialCardDataParam> GetSpecialCardsFromEventID(const std::string& eventID);

    void CreateDic(std::int32_t idx, const JsonValue& json) override { CreateParamData(dicCardParam_, json); }

private:
    std::vector<std::string> GetURL() const override { return {"Json/stageEvent/stageEventSpecialCard"}; }
    void ClearAllDic() override { dicCardParam_.clear(); }

    Dictionary<std::string, SpecialCardDataParam> dicCardParam_;
};

}  // namespace Kd521
