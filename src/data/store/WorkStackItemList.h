// Items that the player can pile up, by item id, as the user's record counts them. What the table of items
// does not know has no place here.
#pragma once

#include "core/Dictionary.h"
#include "core/WorkBase.h"
#include "data/store/ItemDataManager.h"

namespace Kd521 {

class WorkStackItem : public WorkBase {
public:
    bool isValid() const { return isValid_; }  // the table knows it
    const std::string& id() const { return id_; }
    std::int64_t value() const { return value_; }
    const ItemParamData& itemParam() const { return itemParam_; }

    void Set(const std::string& itemID, std::int64_t value);
    void SetValue(std::int64_t value) { value_ = value; }
    void AddValue(std::int64_t value) { value_ = SaturatedSum(value_, value); }

    void Init() override;

private:
    bool isValid_ = false;
    std::string id_;
    std::int64_t value_ = 0;
    ItemParamData itemParam_;
};

class WorkStackItemList : public WorkBase {
public:
    using ItemRef = Ref<WorkStackItem>;

    // Replaces all items; without data they stay.
    void SetStackItems(const JsonConverter& stackItemData);
    ItemRef SafeAddItem(const std::string& itemID, std::int64_t value);  // none for an unknown id

    // For an unknown id an invalid item, which is not kept.
    ItemRef GetStackItemWork(const std::string& itemID);
    std::int64_t GetStackItemValue(const std::string& itemID) { return GetStackItemWork(itemID)->value(); }
    void SetStackItemValue(const std::string& itemID, std::int64_t value) {
        GetStackItemWork(itemID)->SetValue(value);
    }
    void AddStackItemValue(const std::string& itemID, std::int64_t value) {
        GetStackItemWork(itemID)->AddValue(value);
    }

    bool ContainsKey(const std::string& itemID) const { return stackItems_.contains(itemID); }
    ItemRef operator[](const std::string& itemID) const;  // none when it is not there
    std::vector<ItemRef> stackItems() const;
    std::vector<ItemRef> haveStackItems() const;  // those of which the player has at least one

    void Clear() { stackItems_.clear(); }
    void Init() override { Clear(); }

private:
    Dictionary<std::string, ItemRef> stackItems_;
};

}  // namespace Kd521
