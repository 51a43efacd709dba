/*
 * Sorts the prize table into two dictionaries, one by prize id and one by event, and tests a
 * prize's price against what the player holds of the event's item.
 */
#include "data/reward/ExchangePrizeDataManager.h"

#include "data/Work.h"
#include "data/event/WorkStageEvent.h"
#include "data/store/WorkItem.h"

namespace Kd521 {

bool ExchangePrizeDataParam::UserHasRequiredItems() const {
    const StageEventParam event = Work::stageEvent()->GetStageEventParam(eventID());
    // An event without an item never qualifies, even for a prize that requires 0.
    return !event.itemID().empty() && UserHasRequiredItems(Work::item()->Get(event.itemID()).count());
}

void ExchangePrizeDataManager::ClearAllDic() {
    paramDic_.clear();
    paramListDic_.clear();
}

void ExchangePrizeDataManager::CreateDic(std::int32_t, const JsonValue& json) {
    const auto rows = CastJsonList<ExchangePrizeDataParam>(json);
    // Without this, a second load would append each prize to its event's list again.
    ClearAllDic();
    for (const ExchangePrizeDataParam prize : rows) {
        paramDic_.try_emplace(prize.prizeID(), prize);
        paramListDic_[prize.eventID()].push_back(prize);
    }
    // Prizes with equal `sortID` keep the order of the table.
    for (auto& [eventID, prizes] : paramListDic_)
        std::ranges::stable_sort(prizes, {}, &ExchangePrizeDataParam::sortID);
}

}  // namespace Kd521
