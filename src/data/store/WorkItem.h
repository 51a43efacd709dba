// The items that the player holds, by item id.
#pragma once

#include "core/Dictionary.h"
#include "core/JsonConverter.h"
#include "core/WorkBase.h"
#include "net/ApiRequestBase.h"

namespace Kd521 {

class ItemParamData;

// An item that the table of items does not know can be neither used nor added.
class UserItemParam : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_FIELD(std::string, itemID)
    JSON_FIELD(std::int64_t, count)

    static UserItemParam Create(const std::string& itemID, std::int64_t initCnt);

    ItemParamData itemData() const;
    bool CanUse(std::int64_t cnt) const;
    bool Use(std::int64_t cnt);
    std::int64_t PreAdd(std::int64_t cnt) const;  // how many of `cnt` the player has room for
    bool CanAdd(std::int64_t cnt) const;
    using JsonConverter::Add;
    void Add(std::int64_t cnt);  // all or nothing
};

class GetUserItemListResponse : public JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(UserItemParam, items)
};

using ApiGetUserItemRequest = ApiRequest<GameRequestCode::ID::GET_USER_ITEM_LIST, GetUserItemListResponse>;

class WorkItem : public WorkBase {
public:
    // The record itself, made when the player has none of the item yet. An empty id gives an empty record.
    UserItemParam Get(const std::string& itemID);
    void Set(const UserItemParam& item);

    // Replaces all items; without an answer they stay.
    void SetUserItemList(const GetUserItemListResponse& answer);
    // Asks the server for all items. The callback runs in any case.
    void UpdateAll(Callback<> callback = {});

    void Clear() { params_.clear(); }
    void Init() override { Clear(); }

private:
    Dictionary<std::string, UserItemParam> params_;
};

}  // namespace Kd521
