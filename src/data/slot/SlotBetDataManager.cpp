/*
 * Fills the table of bet lists from JSON, keyed by the name of each list, and can replace it with
 * a fresh answer from the game server.
 */
#include "data/slot/SlotBetDataManager.h"

#include "core/Collections.h"
#include "net/GameConnectionManager.h"

namespace Kd521 {

void SlotBetDataManager::CreateDic(std::int32_t idx, const JsonValue& json) {
    for (const BetListParam list : CastJsonList<BetListParam>(json)) SafeAdd(dicBetList_, list.name(), list);
}

Task<void> SlotBetDataManager::RecreateDicWithAPIAsync() {
    const Ref<SlotBetDataManager> manager = instance();
    if (!manager) co_return;
    const GetJsonDataResponseParam answer =
        co_await GameConnectionManager::GetJsonDataAsync("slot/bet/betPriceList", false);
    // Checked before anything is cleared, so a failed answer leaves the present rows standing.
    if (!manager || !answer || answer.data().kind() != JsonValue::Kind::List) co_return;
    manager->ClearAllDic();
    manager->CreateDic(0, answer.data());
}

}  // namespace Kd521
