/*
 * Loads the rows of machines into one table and sorts the ids of those open to free play into a
 * normal and a VIP list. Both lists derive from the rows, so ClearAllDic empties them together
 * with the table. The getters for whole collections go through FieldOrEmpty and thus also work
 * while there is no manager.
 */
#include "data/slot/SlotMachineDataManager.h"

#include "core/Collections.h"

namespace Kd521 {

namespace {

// A field of the manager, or an empty one while there is no manager.
template <class T>
const T& FieldOrEmpty(T SlotMachineDataManager::* field) {
    // Static because a reference to it is returned and has to outlive the call.
    static const T EMPTY;
    const auto& manager = SlotMachineDataManager::instance();
    return manager ? manager.get()->*field : EMPTY;
}

// Reels without a cell, or with more than any screen shows, would end the game at the first spin.
bool HasPossibleReels(const SlotMachineParam& machine) {
    constexpr std::int32_t MOST = 20;
    const auto isPossible = [](std::int32_t count) { return 1 <= count && count <= MOST; };
    // Only sizes that are given are judged: a machine without reels or a reel without a schema
    // passes, 3 rows by 5 columns pass, 0 or 21 of either fail.
    if (!machine.reels()) return true;
    for (const auto& [name, value] : machine.reels()) {
        const SlotReelParam reel = machine.reels().Get(name);
        const SlotReelSchemaParam schema = reel ? reel.schema() : nullptr;
        if (schema && !(isPossible(schema.row()) && isPossible(schema.column()))) return false;
    }
    return true;
}

}  // namespace

const SlotMachineDataManager::Machines& SlotMachineDataManager::GetAllSlotMachineParam() {
    return FieldOrEmpty(&SlotMachineDataManager::dicslotMachineParam_);
}
const SlotMachineDataManager::SlotIDs& SlotMachineDataManager::GetAllEnableNormalFreePlaySlotIDs() {
    return FieldOrEmpty(&SlotMachineDataManager::enableNormalFreePlaySlotIDList_);
}
const SlotMachineDataManager::SlotIDs& SlotMachineDataManager::GetAllEnableVipFreePlaySlotIDs() {
    return FieldOrEmpty(&SlotMachineDataManager::enableVipFreePlaySlotIDList_);
}

// Builds a copy, so callers may change the result without touching the manager's own lists.
SlotMachineDataManager::SlotIDs SlotMachineDataManager::GetAllEnableFreePlaySlotIDs() {
    SlotIDs all = GetAllEnableNormalFreePlaySlotIDs();
    const SlotIDs& vip = GetAllEnableVipFreePlaySlotIDs();
    all.insert(all.end(), vip.begin(), vip.end());
    return all;
}

// The id lists are appended to without a search for duplicates, so loading the same rows again
// without ClearAllDic would repeat ids.
void SlotMachineDataManager::CreateDic(std::int32_t idx, const JsonValue& json) {
    for (const SlotMachineParam machine : CastJsonList<SlotMachineParam>(json)) {
        if (!HasPossibleReels(machine)) {
            LogError(fmt::format("the machine {} has impossible reels and is left out", machine.slotID()));
            continue;
        }
        SafeAdd(dicslotMachineParam_, machine.slotID(), machine);
        const SlotBasicParam basic = machine.basic();
        if (!basic || !basic.enableFreePlay()) continue;
        (basic.isVipSlot() ? enableVipFreePlaySlotIDList_ : enableNormalFreePlaySlotIDList_)
            .push_back(machine.slotID());
    }
}

void SlotMachineDataManager::ClearAllDic() {
    dicslotMachineParam_.clear();
    enableNormalFreePlaySlotIDList_.clear();
    enableVipFreePlaySlotIDList_.clear();
}

}  // namespace Kd521
