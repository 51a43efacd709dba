/*
 * Holds which machine, stage and mission are being played, and derives the slot ID, the reels and
 * the stage's event from that. One of the start functions has to run first, since the play mode it
 * sets decides where the slot ID comes from. The machine's parameters are looked up from that ID
 * and kept until the next start. Questions about the reels go on to WorkSlot.
 */
#include "data/slot/WorkSlotStageInfo.h"

#include "data/Work.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/slot/SlotMachineDataManager.h"
#include "data/slot/WorkSlot.h"

namespace Kd521 {

// The play mode, the mission's index, the machine and the cached stage infos survive this.
void WorkSlotStageInfo::Init() {
    stageParam_ = {};
    txtMission_.clear();
    counts_.clear();
    preProgressPercent_ = 0;
}

// ---- The kind of play

void WorkSlotStageInfo::StartFreePlayMode(const std::string& slotID) {
    curPlayMode_ = PLAY_MODE::FREE_PLAY;
    freeSlotID_ = slotID;
    machine_ = SlotMachineDataManager::GetSlotMachineParam(slotID);
    isReturnBonusGame = false;
}

void WorkSlotStageInfo::StartMissionPlayMode(const SlotStageParam& slotStageParam,
                                             const std::string& missionText,
                                             const std::string& missionIconName, std::int32_t n) {
    curPlayMode_ = PLAY_MODE::MISSION_PLAY;
    curMissionID_ = n;
    // Must come before SetSlotStageParam, which replaces the stage compared here. Going from
    // mission 0 to mission 1 of the same stage keeps the count of mission 0; another stage drops
    // them all.
    if (slotStageParam && slotStageParam.stageID() != stageParam_.stageID()) SetNextStageDic();
    SetSlotStageParam(slotStageParam);
    machine_ = nullptr;  // what was looked up in the lobby is another machine, or none
    txtMission_ = missionText;
    missionIconSpriteName_ = missionIconName;
    isReturnBonusGame = false;
}

// Any mode other than free play takes the ID from the mission.
std::string WorkSlotStageInfo::curSlotID() const {
    return isFreePlayMode() ? freeSlotID_ : missionParam().slotID();
}

// A lookup that finds nothing is repeated at the next call. The reference is to the member, so it
// shows another machine after the next start.
const SlotMachineParam& WorkSlotStageInfo::machine() {
    if (!machine_) machine_ = SlotMachineDataManager::GetSlotMachineParam(curSlotID());
    return machine_;
}

// A slotName of "Foo" with the slotShortName "foo" gives
// "Scene/BonusGameFoo/Prefab/foo_bonusgame.prefab". Without basic data the path is empty.
std::string WorkSlotStageInfo::bonusGamePath() {
    const SlotBasicParam basic = machine().basic();
    if (!basic) return {};
    return fmt::format("Scene/BonusGame{}/Prefab/{}_bonusgame.prefab", basic.slotName(),
                       basic.slotShortName());
}

// ---- The reels

const char* WorkSlotStageInfo::curReelName() const {
    // Asked first, so the boss reel wins when free spins are running as well.
    if (IsInComeBossReel()) return comeBossReelName;
    return IsInFreeSpinReel() ? freeSpinReelName : defaultReelName;
}

bool WorkSlotStageInfo::IsInFreeSpinReel() const {
    return Work::slot()->IsInFreeSpinReel();
}

// ---- Chips

const std::shared_ptr<ChipOffsetHandler>& WorkSlotStageInfo::chipOffsetHandler() {
    return chipOffsetHandler_ ? chipOffsetHandler_ : GetNewChipOffsetHandler();
}
const std::shared_ptr<ChipOffsetHandler>& WorkSlotStageInfo::GetNewChipOffsetHandler() {
    // The assignment yields the member itself, so the returned reference stays valid. Whoever
    // copied the former pointer keeps the former handler.
    return chipOffsetHandler_ = std::make_shared<ChipOffsetHandler>();
}

// ---- The stage's event

StageEventParam WorkSlotStageInfo::curStageEventParam() const {
    if (!isMissionPlayMode() || stageParam_.isEmpty()) return {};
    return Work::stageEvent()->GetStageEventParam(stageParam_.eventID());
}

bool WorkSlotStageInfo::IsEventTutorialStage() const {
    // The event is found by the lobby's map, not by the stage's own event ID as in
    // curStageEventParam.
    const auto event = Work::stageEvent()->GetStageEventParam(Work::lobby()->lobbyMapID());
    return isMissionPlayMode() && !event.isEmpty() && stageParam_.tutoParam() == "TUTO_SCALE_ATTACK";
}

bool WorkSlotStageInfo::IsEventFirstStage() const {
    const auto event = Work::stageEvent()->GetStageEventParam(Work::lobby()->lobbyMapID());
    return isMissionPlayMode() && !event.isEmpty() && stageParam_.stageID() == event.startEventStageID();
}

}  // namespace Kd521
