// The cards that players collect.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

class CardDataParam : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::string, cardID)
    JSON_FIELD(std::string, sprite)  // of its face
    JSON_FIELD(std::string, atlas)   // that holds it
    JSON_FIELD(std::string, specialIcon)  // a small sprite beside it; empty for none
    bool isAddressable() const { return Get<std::int32_t>("isAddressable") != 0; }  // its atlas is downloaded

    const std::string& GetKey() const { return cardID(); }
};

class CardDataManager : public ParamDataManagerBase<CardDataManager> {
public:
    // The first card with that face, an empty record when there is none.
    static CardDataParam GetCardFromSprite(const std::string& spriteName) {
        if (!instance()) return {};
        for (const auto& [cardID, card] : instance()->dicCardParam_) {
            if (card.sprite() == spriteName) return card;
        }
        return {};
    }

    static CardDataParam GetCard(const std::string& cardID) { return GetRow(&CardDataManager::dicCardParam_, cardID); }
    // Downloaded or built in, as the card says. Empty without the table.
    static std::string GetCardAtlasPath(const std::string& cardID);

private:
    std::vector<std::string> GetURL() const override { return {"Json/card/cardData"}; }
    void ClearAllDic() override { dicCardParam_.clear(); }
    void CreateDic(std::int32_t idx, const JsonValue& json) override { CreateParamData(dicCardParam_, json); }

    Dictionary<std::string, CardDataParam> dicCardParam_;
};

}  // namespace Kd521
