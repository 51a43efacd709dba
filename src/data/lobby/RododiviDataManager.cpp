/*
 * Decides whether a machine may be played, from the machine's own definition and from the player's
 * flags, VIP level and cleared stages. IsOpen joins four rules, and one that holds is enough. The
 * rules keep no state and ask for the player's data on each call, while the tables loaded here
 * take no part in them.
 */
#include "data/lobby/RododiviDataManager.h"

#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/event/EventScheduleManager.h"
#include "data/player/WorkFlag.h"
#include "data/player/WorkPlayer.h"
#include "data/slot/SlotMachineDataManager.h"

namespace Kd521 {

std::string RododiviParamData::gameName() const {
    return MsgManager::GetText(gameNameMsgID());
}

bool RododiviDataManager::IsOpen(const std::string& slotID, std::int64_t stageCount) {
    return IsOpen(SlotMachineDataManager::GetSlotMachineParam(slotID), stageCount);
}
bool RododiviDataManager::IsOpen(const SlotMachineParam& machine, std::int64_t stageCount) {
    return machine && (IsOpenWithTerm(machine) || IsOpenWithGem(machine) || IsOpenWithVip(machine) ||
                       IsOpenWithStage(machine, stageCount));
}

bool RododiviDataManager::IsOpenWithTerm(const SlotMachineParam& machine) {
    // A machine without a basic row passes here and in IsOpenWithStage but fails in IsOpenWithVip,
    // so IsOpen counts it as open.
    return !machine.basic() || EventScheduleManager::IsValid(machine.basic().termID());
}

bool RododiviDataManager::IsOpenWithGem(const SlotMachineParam& machine) {
    return machine.ExistsUnlockSlotMachineWithGemUserFlag() &&
           Work::flag()->GetFlag(machine.GetUnlockSlotMachineWithGemUserFlagID());
}

bool RododiviDataManager::IsOpenWithVip(const SlotMachineParam& machine) {
    const SlotBasicParam basic = machine.basic();
    // The rank is a lower bound: a machine that requires 3 opens at level 3 and above. Without a
    // basic row there is no rank to compare, hence the test before it.
    return basic && basic.isVipSlot() && Work::player()->vipLevel() >= basic.requireVipRank();
}

bool RododiviDataManager::IsOpenWithStage(const SlotMachineParam& machine, std::int64_t stageCount) {
    const SlotBasicParam basic = machine.basic();
    // A VIP machine fails here whatever the count, even with an openStageNum of 0. For the others
    // the bound is included: with an openStageNum of 5, 4 cleared stages are too few and 5 are
    // enough.
    return !basic || (!basic.isVipSlot() && stageCount >= basic.openStageNum());
}
bool RododiviDataManager::IsOpenWithStage(const std::string& slotID, std::int64_t stageCount) {
    return IsOpenWithStage(SlotMachineDataManager::GetSlotMachineParam(slotID), stageCount);
}

bool RododiviDataManager::IsPreview(const std::string& slotID) {
    return IsOpenWithTerm(SlotMachineDataManager::GetSlotMachineParam(slotID));
}

// ---- The tables

void RododiviDataManager::ClearAllDic() {
    dicRododivi_.clear();
    dicBetTable_.clear();
    dicBetList_.clear();
    dicHighBetTable_.clear();
    dicChooseBetTable_.clear();
}

void RododiviDataManager::CreateDic(std::int32_t idx, const JsonValue& json) {
    // An index that matches no case leaves the tables as they are, and so does JACKPOT_PARAM,
    // which has a number but no table.
    switch (static_cast<JSON_URL_TYPE>(idx)) {
        case JSON_URL_TYPE::RODODIVI_PARAM:
            return CreateParamData(dicRododivi_, json);
        case JSON_URL_TYPE::BETTABLE_PARAM:
            return CreateParamData(dicBetTable_, json);
        case JSON_URL_TYPE::BETLIST_PARAM:
            return CreateParamData(dicBetList_, json);
        case JSON_URL_TYPE::HIGHBETTABLE_PARAM:
            return CreateParamData(dicHighBetTable_, json);
        case JSON_URL_TYPE::CHOOSEBETTABLE_PARAM:
            return CreateParamData(dicChooseBetTable_, json);
        case JSON_URL_TYPE::JACKPOT_PARAM:
            return;
    }
}

}  // namespace Kd521
