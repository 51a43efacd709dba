// Symbols that are worth an item.
#pragma once

#include "data/ParamDataManagerBase.h"

namespace Kd521 {

class ItemSymbolDataParam : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::string, symbolID)  // a symbol definition
    JSON_FIELD(std::string, itemID)
    JSON_FIELD(std::int64_t, baseScale)      // items for each symbol
    JSON_FIELD(std::int64_t, freeSpinScale)  // by which that is multiplied during free spins

    const std::string& GetKey() const { return symbolID(); }
    bool IsNull() const { return symbolID().empty(); }
    // With baseScale 2 and freeSpinScale 3, a symbol is worth 2 items normally and 6 in free
    // spins; a freeSpinScale of 0 gives none there.
    std::int64_t CalcItemCountPerSymbol(bool isFreeSpin) const {
        return baseScale() * (isFreeSpin ? freeSpinScale() : 1);
    }
    // Five symbols worth 6 items each give 30; a count of 0 gives 0.
    std::int64_t CalcItemCount(std::int64_t symbolCnt, bool isFreeSpin) const {
        return symbolCnt * CalcItemCountPerSymbol(isFreeSpin);
    }
};

class ItemSymbolDataManager : public ParamDataManagerBase<ItemSymbolDataManager> {
public:
    static ItemSymbolDataParam GetParam(const std::string& symbolID) {
        return GetRow(&ItemSymbolDataManager::dic_, symbolID);
    }
    // The table is keyed by symbolID, so rows are tested for the item instead; if several symbols
    // pay the same item, only one row comes back.
    static ItemSymbolDataParam GetParamFromItemID(const std::string& itemID) {
        return FindRow(&ItemSymbolDataManager::dic_, [&](const auto& row) { return row.itemID() == itemID; });
    }

    // GetURL names a single table, so idx has nothing to tell apart.
    void CreateDic(std::int32_t idx, const JsonValue& json) override { CreateParamData(dic_, json); }

private:
    std::vector<std::string> GetURL() const override { return {"Json/Item/ItemSymbolData"}; }
    void ClearAllDic() override { dic_.clear(); }

    Dictionary<std::string, ItemSymbolDataParam> dic_;
};

}  // namespace Kd521
