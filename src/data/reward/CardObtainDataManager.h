// How cards of each kind are obtained, as the player reads it.
#pragma once

#include "data/ParamDataManagerBase.h"
#include "data/reward/CardDataParam.h"

namespace Kd521 {

class CardObtainParam : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::string, id)
    JSON_ENUM(CardObtainType::ID, obtainType, CardObtainType::ID::NULL_, "name")
    JSON_FIELD(std::string, obtainMessageID)  // may have a place for the card's event
    JSON_FIELD(std::string, detailMessageID)  // a second line; empty for none

    CardObtainType::ID GetKey() const { return obtainType(); }

    // For the event and the value of the card. Empty when there is nothing to say.
    std::string GetObtainMessage(const std::string& eventID, std::int32_t messageValue) const;
};

class CardObtainDataManager : public ParamDataManagerBase<CardObtainDataManager> {
public:
    static CardObtainParam GetCardObtainParam(CardObtainType::ID type) {
        return GetRow(&CardObtainDataManager::dic_, type);
    }
    static CardObtainParam GetCardObtainParam(const std::string& name) {
        return GetCardObtainParam(CardObtainType::NAME_TO_ID(name));
    }

private:
    std::vector<std::string> GetURL() const override { return {"Json/card/CardObtainParam"}; }
    void ClearAllDic() override { dic_.clear(); }
    void CreateDic(std::int32_t idx, const JsonValue& json) override { CreateParamData(dic_, json); }

    Dictionary<CardObtainType::ID, CardObtainParam> dic_;
};

}  // namespace Kd521
