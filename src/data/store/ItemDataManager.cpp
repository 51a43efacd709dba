/*
 * Turns item rows into what screens show: texts looked up by message id, icon names and formatted
 * amounts.
 */
#include "data/store/ItemDataManager.h"

#include "data/MsgManager.h"
#include "data/ResourcesAddress.h"
#include "data/store/ItemRecords.h"

namespace Kd521 {

std::string ItemData::numToStr() const {
    return cate == ItemCategory::ID::CHIP ? MsgManager::ToCommaSeparatedStr(num()) : std::to_string(num());
}

std::string ItemParamData::itemName() const {
    return MsgManager::GetText(itemNameMsg(), MsgType::ID::MSG_TYPE_ITEM);
}
std::string ItemParamData::itemInfo() const {
    return MsgManager::GetText(itemInfoMsg(), MsgType::ID::MSG_TYPE_ITEM);
}

std::string ItemParamData::itemIconName() const {
    // Gems and cards have icons of their own; all other categories, tickets included, share the
    // coin.
    if (cate() == ItemCategory::ID::GEM) return ResourceSpriteName::GemIconSpriteName;
    // The id "CARD_ID12" gives "12".
    if (cate() == ItemCategory::ID::CARD) return MsgManager::Replace(id(), "CARD_ID", "");
    return ResourceSpriteName::CoinIconSpriteName;
}

std::vector<ItemParamData> ItemDataManager::GetItemParams(ItemCategory::ID category) {
    // Compares the parsed category of each row, so it goes through the whole table.
    return GetRows(&ItemDataManager::dic_, [&](const auto& item) { return item.cate() == category; });
}

}  // namespace Kd521
