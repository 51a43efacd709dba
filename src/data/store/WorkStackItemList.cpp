/*
 * Fills the list of items and looks them up by id. An item checks its id against the item table in
 * Set(), and SafeAddItem() puts it in the dictionary just when that succeeded, so the entries
 * start out valid.
 */
#include "data/store/WorkStackItemList.h"

namespace Kd521 {

void WorkStackItem::Init() {
    isValid_ = false;
    id_.clear();
    value_ = 0;
    itemParam_ = {};
}

void WorkStackItem::Set(const std::string& itemID, std::int64_t value) {
    // Emptied first, so that an unknown id leaves a blank item and not the one set before.
    Init();
    itemParam_ = ItemDataManager::GetItemParam(itemID);
    if (itemParam_.IsNull()) return;
    isValid_ = true;
    id_ = itemID;
    value_ = value;
}

void WorkStackItemList::SetStackItems(const JsonConverter& stackItemData) {
    if (!stackItemData) return;
    Clear();
    for (const auto& [id, value] : stackItemData) SafeAddItem(id, stackItemData.Get(id));
}

WorkStackItemList::ItemRef WorkStackItemList::SafeAddItem(const std::string& itemID, std::int64_t value) {
    const ItemRef item = NewObject<WorkStackItem>();
    item->Set(itemID, value);
    if (!item->isValid()) return nullptr;
    // An id that is already listed gets a new object in place of the old one; a reference taken
    // earlier no longer follows the list.
    stackItems_.insert_or_assign(itemID, item);
    return item;
}

WorkStackItemList::ItemRef WorkStackItemList::GetStackItemWork(const std::string& itemID) {
    if (const ItemRef known = (*this)[itemID]) return known;
    // Asking for a known item that is absent adds it with 0, so ContainsKey() is true afterwards.
    const ItemRef added = SafeAddItem(itemID, 0);
    return added ? added : NewObject<WorkStackItem>();
}

WorkStackItemList::ItemRef WorkStackItemList::operator[](const std::string& itemID) const {
    const auto item = stackItems_.find(itemID);
    return item == stackItems_.end() ? nullptr : item->second;
}

std::vector<WorkStackItemList::ItemRef> WorkStackItemList::stackItems() const {
    std::vector<ItemRef> items;
    for (const auto& [id, item] : stackItems_) items.push_back(item);
    return items;
}
std::vector<WorkStackItemList::ItemRef> WorkStackItemList::haveStackItems() const {
    auto items = stackItems();
    std::erase_if(items, [](const ItemRef& item) { return item->value() < 1; });
    return items;
}

}  // namespace Kd521
