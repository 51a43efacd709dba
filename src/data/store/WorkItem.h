// The items that the player holds, by item id.
#pragma once

#include <functional>

#include "core/Dictionary.h"
#include "core/JsonConverter.h"
#include "core/WorkBase.h"
#include "net/ApiRequestBase.h"

namespace Kd521 {

class UserItemParam : public PjSystem::JsonConverter {
public:
    using JsonConverter::JsonConverter;

    using JsonConverter::Add;

    JSON_FIELD(std::string, itemID)
    JSON_FIELD(std::int64_t, count)

    void Add(std::int64_t cnt) {
        if (cnt > 0) set_count(count() + cnt);
    }
};

class GetUserItemListResponse : public PjSystem::JsonConverter {
public:
    using JsonConverter::JsonConverter;

    JSON_LIST(UserItemParam, items)
};

using ApiGetUserItemRequest = ApiRequest<GameRequestCode::ID::GET_USER_ITEM_LIST, GetUserItemListResponse>;

class WorkItem : public PjSystem::WorkBase {
public:
    // The record itself, made when the player has none of it yet.
    UserItemParam Get(const std::string& itemID) {
        UserItemParam& item = params_[itemID];
        if (item.itemID().empty()) item.set_itemID(itemID);
        return item;
    }

    // In place of all that was known; without an answer that stays.
    void SetUserItemList(const GetUserItemListResponse& answer) {
        if (!answer) return;
        params_.clear();
        for (const UserItemParam item : answer.items()) params_.insert_or_assign(item.itemID(), item);
    }

    void Init() override { params_.clear(); }
    void UpdateAll(const std::function<void()>& callback) { callback(); }  // the server tells of none yet

private:
    PjSystem::Dictionary<std::string, UserItemParam> params_;
};

}  // namespace Kd521
