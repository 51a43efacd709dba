/*
 * Keeps the player's item counts and checks each change against the table of items. WorkItem hands
 * out records by id, which then check and change their own count, and an answer from the server
 * replaces the whole set.
 */
#include "data/store/WorkItem.h"

#include "data/store/ItemDataManager.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"

namespace Kd521 {

UserItemParam UserItemParam::Create(const std::string& itemID, std::int64_t initCnt) {
    UserItemParam item;
    item.set_itemID(itemID);
    item.set_count(initCnt);
    return item;
}

ItemParamData UserItemParam::itemData() const {
    return ItemDataManager::GetItemParam(itemID());
}

bool UserItemParam::CanUse(std::int64_t cnt) const {
    return !itemData().IsNull() && cnt > 0 && count() >= cnt;
}
bool UserItemParam::Use(std::int64_t cnt) {
    const bool canUse = CanUse(cnt);
    // The count changes only if all of `cnt` is there.
    if (canUse) set_count(count() - cnt);
    return canUse;
}

std::int64_t UserItemParam::PreAdd(std::int64_t cnt) const {
    const std::int64_t most = itemData().max();
    const std::int64_t sum = SaturatedSum(count(), cnt);
    // A negative maximum means no limit. With 95 held, 10 to add and a maximum of 99 the result is
    // 4; a count already above the maximum gives 0.
    return std::max<std::int64_t>((most < 0 ? sum : std::min(sum, most)) - count(), 0);
}
bool UserItemParam::CanAdd(std::int64_t cnt) const {
    // Holds only if all of `cnt` fits: 10 with room for 4 is refused.
    return !itemData().IsNull() && cnt > 0 && PreAdd(cnt) == cnt;
}
void UserItemParam::Add(std::int64_t cnt) {
    if (CanAdd(cnt)) set_count(count() + cnt);
}

UserItemParam WorkItem::Get(const std::string& itemID) {
    if (itemID.empty()) return {};
    const auto known = params_.find(itemID);
    return known != params_.end() ? known->second : params_[itemID] = UserItemParam::Create(itemID, 0);
}

void WorkItem::Set(const UserItemParam& item) {
    if (item) params_.insert_or_assign(item.itemID(), item);
}

void WorkItem::SetUserItemList(const GetUserItemListResponse& answer) {
    if (!answer) return;
    // Items that the answer does not list are gone afterwards. Records taken with Get before this
    // are no longer the ones held here.
    Clear();
    for (const UserItemParam item : answer.items()) Set(item);
}

void WorkItem::UpdateAll(Callback<> callback) {
    GameConnectionManager::GetUserItemList(
        [work = Ref(this), callback = std::move(callback)](const GameResponseParam& response) {
            // The items are set before the callback runs, so it sees the new counts.
            work->SetUserItemList(response.result<GetUserItemListResponse>());
            callback();
        });
}

}  // namespace Kd521
