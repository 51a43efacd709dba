// The cards that players collect.
#pragma once

#include "data/ParamDataManagerBase.h"
#include "data/reward/CardDataParam.h"

namespace Kd521 {

class CardDataManager : public ParamDataManagerBase<CardDataManager> {
public:
    static CardDataParam GetCard(const std::string& cardID) {
        return GetRow(&CardDataManager::dicCardParam_, cardID);
    }
    // The first card with that face, an empty record when there is none.
    static CardDataParam GetCardFromSprite(const std::string& spriteName);

    // --- in the order of the book ---
    static const std::vector<CardDataParam>& GetAllCardList();
    static std::vector<CardDataParam> GetVisibleCardList();
    static std::vector<CardDataParam> GetMyCardList();

    // Whether the book has a place for it: cards of the normal map as far as it goes, others once owned.
    static bool IsVisible(const CardDataParam& card);

    // The atlas is downloaded or built in, as the card says. Empty without the table.
    static std::string GetCardAtlasPath(const std::string& cardID);

private:
    std::vector<std::string> GetURL() const override { return {"Json/card/cardData"}; }
    void ClearAllDic() override;
    void CreateDic(std::int32_t idx, const JsonValue& json) override;

    Dictionary<std::string, CardDataParam> dicCardParam_;
    std::vector<CardDataParam> cardList_;
};

}  // namespace Kd521
