// Cards that strengthen the player in a stage event.
#pragma once

#include "data/ParamDataManagerBase.h"
#include "data/reward/SpecialCardDataParam.h"

namespace Kd521 {

// Lists are in the table's order. A look-up that finds nothing gives an empty record.
class SpecialCardDataManager : public ParamDataManagerBase<SpecialCardDataManager> {
public:
    using ObtainType = SpecialCardObtainType::ID;

    // Takes the id of a card in the collection, which is not the key of this table, so the rows
    // are searched.
    static SpecialCardDataParam GetSpecialCardFromCardID(const std::string& cardID);
    // Takes the table's own key, so this is a direct look-up. Passing a `cardID` here would look
    // for the wrong kind of id, and both are plain strings that the compiler cannot tell apart.
    static SpecialCardDataParam GetSpecialCardFromSpecialEffectCardID(const std::string& specialCardID) {
        return GetRow(&SpecialCardDataManager::dicCardParam_, specialCardID);
    }
    static std::vector<SpecialCardDataParam> GetSpecialCardsFromEventID(const std::string& eventID);
    static std::vector<SpecialCardDataParam> GetSpecialCardsFromEventID(const std::string& eventID,
                                                                        ObtainType obtainType);
    static std::vector<std::string> GetSpecialCardIDsFromEventID(const std::string& eventID);  // ids of cards
    static std::vector<SpecialCardDataParam> GetSpecialCardsFromObtainType(ObtainType obtainType);
    // The same as the look-up by event and way of obtaining, under another name. The overload with
    // one argument does not filter by event.
    static std::vector<SpecialCardDataParam> GetSpecialCardsFromObtainType(const std::string& eventID,
                                                                           ObtainType obtainType) {
        return GetSpecialCardsFromEventID(eventID, obtainType);
    }

    // Adds rows without clearing the old ones itself; emptying the table is left to ClearAllDic.
    void CreateDic(std::int32_t idx, const JsonValue& json) override { CreateParamData(dicCardParam_, json); }

private:
    std::vector<std::string> GetURL() const override { return {"Json/stageEvent/stageEventSpecialCard"}; }
    void ClearAllDic() override { dicCardParam_.clear(); }

    // By `specialCardID`, the key that each record gives.
    Dictionary<std::string, SpecialCardDataParam> dicCardParam_;
};

}  // namespace Kd521
