/*
 * Turns five JSON tables into linked shop data: a shop names a list, the list's settings name
 * products, and a product names the entities that the player gets. Rows are linked by id, and each
 * step looks up the next row in ShopDataManager when asked, so the tables can be filled in any
 * order. CreateDic fills one table per call; lists, decorations and products pass through Group,
 * which folds several rows into one record, while shops and entities go straight to
 * CreateParamData.
 */
#include "data/store/ShopDataManager.h"

#include "core/rules/Spins.h"
#include "data/player/WorkExpPlayer.h"
#include "data/store/ItemRecords.h"

namespace Kd521 {

// ---- Rows

std::int32_t ProductEntityParamData::CalcBonusRatio(std::int32_t extraBonus) const {
    // The percents are added, not multiplied: a bonusBase of 20 and a purchase bonus of 5 give 0 +
    // 120 + 5 = 125.
    return extraBonus + bonusRatio() + WorkExpPlayer::CalcPurchaseBonus();
}
std::int64_t ProductEntityParamData::CalcItemNum() const {
    return rules::PercentOf(num(), CalcBonusRatio(0));
}
ItemData ProductEntityParamData::GetProductItem() const {
    // Amount and bonus stay apart here; together they make CalcItemNum().
    return {itemCate(), itemID(), num(), CalcBonusNum()};
}

ProductEntityParamData ProductParamData::entityData() const {
    return ShopDataManager::GetProductEntityParam(entityID());
}
std::vector<ProductEntityParamData> ProductParamData::additionEntityDatas() const {
    std::vector<ProductEntityParamData> entities;
    for (const std::string& id : additionEntityIDs()) {
        // An id without an entity is skipped, so the result can be shorter than the list of ids.
        if (auto entity = ShopDataManager::GetProductEntityParam(id); !entity.IsNull())
            entities.push_back(entity);
    }
    return entities;
}

ProductListParamData::Setting ProductListParamData::GetSetting(const std::string& productID) const {
    for (const Setting setting : settings()) {
        if (setting.productID() == productID) return setting;
    }
    return {};
}

std::vector<std::string> ShopParamData::paramList() const {
    return {Get<std::string>("param0"), Get<std::string>("param1"), Get<std::string>("param2")};
}
ProductListParamData ShopParamData::productList() const {
    return ShopDataManager::GetProductListParam(listID());
}
ShopPopType::ID ShopParamData::GetPopType(const std::string& productID) const {
    return productList().GetSetting(productID).popType();
}
std::vector<ProductParamData> ShopParamData::products() const {
    std::vector<ProductParamData> products;
    for (const ProductListParamData::Setting setting : productList().settings()) {
        // Settings whose product is not in the table are left out, so positions here need not
        // match those in settings().
        if (auto product = ShopDataManager::GetProductParam(setting.productID()); !product.IsNull())
            products.push_back(product);
    }
    return products;
}

// ---- Tables

namespace {

template <class T, class Record>
JsonList<T> Filled(Record& record, JsonList<T> (Record::*list)() const,
                   void (Record::*setList)(JsonList<T>)) {
    // A record read from a flat row may have no list yet. The list is set first and then read
    // again, so that what the caller adds lands in the record's own list.
    if (!(record.*list)()) (record.*setList)({});
    return (record.*list)();
}

void AddRow(ProductListParamData& list, const ProductListParamData& row) {
    const auto setting = row.ToSubClass<ProductListParamData::Setting>();
    // The first setting of a product wins; a later row for the same product changes nothing.
    if (!list.GetSetting(setting.productID()).isEmpty()) return;
    Filled(list, &ProductListParamData::settings, &ProductListParamData::set_settings).Add(setting);
}
void AddRow(ShopDecoListParamData& decoration, const ShopDecoListParamData& row) {
    if (!row.IsNull()) return;
    Filled(decoration, &ShopDecoListParamData::decoDataList, &ShopDecoListParamData::set_decoDataList)
        .Add(row.ToSubClass<ShopDecoListParamData::ShopDecoData>());
}
void AddRow(ProductParamData& product, const ProductParamData& row) {
    // The row with the key is the product itself, and its entityID is the main entity. Only
    // keyless rows after it add theirs: rows (A, e1), ("", e2), ("", e3) give A the entity e1 and
    // the additions e2 and e3.
    if (!row.IsNull()) return;
    Filled(product, &ProductParamData::additionEntityIDs, &ProductParamData::set_additionEntityIDs)
        .Add(row.entityID());
}

// Of several records with one key the first counts, with the rows that follow it.
template <class Record>
void Group(Dictionary<std::string, Record>& table, const JsonList<Record>& rows) {
    table.clear();
    Record current{nullptr};
    for (const Record row : rows) {
        if (!current || !row.IsNull()) {
            current = row;
            // A repeated key does not replace the stored record, but `current` still moves on, so
            // the rows after the repeat do not reach the first record.
            table.try_emplace(row.GetKey(), row);
        }
        // Runs for the row with the key as well, because the first row of a product list also
        // carries a setting.
        AddRow(current, row);
    }
}

}  // namespace

void ShopDataManager::ClearAllDic() {
    shops_.clear();
    productLists_.clear();
    decorations_.clear();
    products_.clear();
    entities_.clear();
}

void ShopDataManager::CreateDic(std::int32_t idx, const JsonValue& json) {
    if (idx == SHOP_PARAM) CreateParamData(shops_, json);
    if (idx == PRODUCT_LIST_PARAM) Group(productLists_, CastJsonList<ProductListParamData>(json));
    if (idx == DECORATION_PARAM) Group(decorations_, CastJsonList<ShopDecoListParamData>(json));
    if (idx == PRODUCT_PARAM) Group(products_, CastJsonList<ProductParamData>(json));
    if (idx == PRODUCT_ENTITY_PARAM) CreateParamData(entities_, json);
}

// ---- Look-ups

std::vector<ShopParamData> ShopDataManager::GetShopList(const std::string& shopType) {
    return GetRows(&ShopDataManager::shops_, [&](const auto& shop) { return shop.shopType() == shopType; });
}

std::vector<ProductParamData> ShopDataManager::GetAllProductParamData() {
    return GetRows(&ShopDataManager::products_,
                   [](const auto& product) { return !product.androidID().empty(); });
}
std::vector<std::string> ShopDataManager::GetAllProductIds() {
    std::vector<std::string> ids;
    for (const auto& product : GetAllProductParamData()) ids.push_back(product.androidID());
    return ids;
}

}  // namespace Kd521
