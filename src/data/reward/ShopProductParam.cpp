/*
 * Links a product of the store to its card and its event, decides whether it is on sale now, and
 * puts the server's list in order.
 */
#include "data/reward/ShopProductParam.h"

#include "data/Work.h"
#include "data/event/WorkStageEvent.h"
#include "data/reward/CardDataManager.h"

namespace Kd521 {

CardDataParam ShopProductParam::card() const {
    // Ids of other categories are not looked up among the cards.
    return category() == ItemCategory::ID::CARD ? CardDataManager::GetCard(itemID()) : CardDataParam();
}

StageEventParam ShopProductParam::eventParam() const {
    if (!Work::instance()) return {};
    if (const auto known = Get<StageEventParam>("eventParam")) return known;
    const StageEventParam event = Work::stageEvent()->GetStageEventParam(eventID());
    // Stored under the key that is read above. The copy is there because this method is const.
    ShopProductParam(*this).Add("eventParam", event);
    return event;
}

bool ShopProductParam::IsInValidTerm() const {
    // For a product of an event the event's term alone decides, and the product's own dates are
    // ignored.
    if (!eventID().empty()) {
        const StageEventParam event = eventParam();
        return !event.isEmpty() && event.IsInValidTerm();
    }
    const std::int64_t now = TimeUtil::unixTime();
    // Both ends are included: from 1000 to 2000, the product is on sale at 2000 but not at 2001.
    return startDate() <= now && now <= endDate();
}

std::vector<ShopProductParam> ShopListResponseParam::shopList() const {
    auto products = Get<JsonList<ShopProductParam>>("shopList").ToVector();
    std::ranges::stable_sort(products, {}, &ShopProductParam::sortID);
    return products;
}

}  // namespace Kd521
