// The items of the game.
#pragma once

#include "data/ParamDataManagerBase.h"
#include "data/store/ItemCategory.h"

namespace Kd521 {

// One row of the item table. It keeps message ids and the category's name as text; cate, itemName
// and itemInfo resolve them on each call.
class ItemParamData : public ParamDataBase {
public:
    using ParamDataBase::ParamDataBase;

    JSON_FIELD(std::string, id, "itemID")
    JSON_FIELD(std::string, cateName, "itemCate")
    JSON_FIELD(std::string, itemNameMsg, "itemName")
    JSON_FIELD(std::string, itemInfoMsg, "itemInfo")
    JSON_LOOSE(std::int32_t, max, "itemMax")  // that a player can hold; negative without a limit
    JSON_FIELD(std::string, param, "itemParam")

    const std::string& GetKey() const { return id(); }
    // A row counts as null by its id alone, whatever else it holds.
    bool IsNull() const { return id().empty(); }

    // Parsed from "itemCate", so that text must match a name in ItemCategory::ID.
    ItemCategory::ID cate() const { return ItemCategory::NAME_TO_ID(cateName()); }
    std::string itemName() const;
    std::string itemInfo() const;
    std::string itemIconName() const;  // of a card: its id without "CARD_ID"
};

class ItemDataManager : public ParamDataManagerBase<ItemDataManager> {
public:
    // Looks in dic_ by "itemID", the key that GetKey gives.
    static ItemParamData GetItemParam(const std::string& id) { return GetRow(&ItemDataManager::dic_, id); }
    static std::vector<ItemParamData> GetItemParams(ItemCategory::ID category);

private:
    std::vector<std::string> GetURL() const override { return {"Json/Item/ItemData"}; }
    void ClearAllDic() override { dic_.clear(); }
    // There is one source only, so idx has nothing to tell apart.
    void CreateDic(std::int32_t idx, const JsonValue& json) override { CreateParamData(dic_, json); }

    Dictionary<std::string, ItemParamData> dic_;
};

}  // namespace Kd521
