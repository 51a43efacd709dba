/*
 * Answers whether a machine may be played by trying four independent reasons, of which one is
 * enough. Nothing is cached here: each call asks the machine's data, the player or the schedule
 * again. The variants that take an ID look up the machine and pass it on.
 */
#include "lobby/RododiviDataManager.h"

#include "data/Work.h"
#include "data/WorkFlag.h"
#include "data/WorkPlayer.h"
#include "event/EventScheduleManager.h"
#include "slot/rules/SlotMachineDataManager.h"

namespace Kd521 {

bool RododiviDataManager::IsOpen(const std::string& slotID, std::int64_t stageCount) {
    return IsOpen(SlotMachineDataManager::GetSlotMachineParam(slotID), stageCount);
}
bool RododiviDataManager::IsOpen(const SlotMachineParam& machine, std::int64_t stageCount) {
    // The machine itself is tested first, since the reasons of term and stage take missing basic
    // data for "no limit" and would let it through.
    return machine && (IsOpenWithTerm(machine) || IsOpenWithGem(machine) || IsOpenWithVip(machine) ||
                       IsOpenWithStage(machine, stageCount));
}

bool RododiviDataManager::IsOpenWithTerm(const SlotMachineParam& machine) {
    return !machine.basic() || EventScheduleManager::IsValid(machine.basic().termID());
}

bool RododiviDataManager::IsOpenWithGem(const SlotMachineParam& machine) {
    return machine.ExistsUnlockSlotMachineWithGemUserFlag() &&
           Work::flag()->GetFlag(machine.GetUnlockSlotMachineWithGemUserFlagID());
}

bool RododiviDataManager::IsOpenWithVip(const SlotMachineParam& machine) {
    const SlotBasicParam basic = machine.basic();
    return basic && basic.isVipSlot() && Work::player()->vipLevel() >= basic.requireVipRank();
}

bool RododiviDataManager::IsOpenWithStage(const SlotMachineParam& machine, std::int64_t stageCount) {
    const SlotBasicParam basic = machine.basic();
    // With openStageNum 5 a machine is closed at 4 cleared stages and open at 5.
    return !basic || (!basic.isVipSlot() && stageCount >= basic.openStageNum());
}
bool RododiviDataManager::IsOpenWithStage(const std::string& slotID, std::int64_t stageCount) {
    return IsOpenWithStage(SlotMachineDataManager::GetSlotMachineParam(slotID), stageCount);
}

bool RododiviDataManager::IsPreview(const std::string& slotID) {
    // The term alone decides; stages, gems and rank play no part.
    return IsOpenWithTerm(SlotMachineDataManager::GetSlotMachineParam(slotID));
}

}  // namespace Kd521
