#include "mission/ScaleMissionProgressWithGemEverySpinSwitch.h"

#include "data/Work.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/mission/WorkTutorial.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "net/GameConnectionManager.h"
#include "net/GameResponseParam.h"

namespace Kd521 {

constinit ScaleMissionProgressWithGemEverySpinSwitch::State
    ScaleMissionProgressWithGemEverySpinSwitch::BackupedState;

bool ScaleMissionProgressWithGemEverySpinSwitch::CanUse() const {
    const auto& stage = Work::slotStageInfo();
    if (!stage || !stage->isMissionPlayMode() || Work::tutorial()->IsTutorial() ||
        Work::lobby()->isEventMap())
        return false;
    // In these missions gems would also be paid for the spins that count for nothing.
    using enum SlotMissionRestrictType::ID;
    if (stage->curRestrictionType() == FREE_SPIN || stage->curRestrictionType() == BONUS_GAME) return false;
    return stage->curMissionType() == SlotMissionType::ID::PAYOUT ||
           stage->curMissionType() == SlotMissionType::ID::SYMBOL;
}

void ScaleMissionProgressWithGemEverySpinSwitch::TurnOn() {
    if (CanUse()) state_.isOnClient = true;
}
void ScaleMissionProgressWithGemEverySpinSwitch::TurnOffIfCanNotTurnOn() {
    if (IsOn() && !CanTurnOn()) TurnOff();
}

std::int64_t ScaleMissionProgressWithGemEverySpinSwitch::GetAppliedScaleIfOn() {
    return rules::GemProgressScale(Work::slotStageInfo()->IsItemSymbolCollectMission());
}

std::int64_t ScaleMissionProgressWithGemEverySpinSwitch::GetConsumedGem() const {
    return IsOn() && !IsFreeSpinState() && CanUse() && !Work::slotStageInfo()->IsEventTutorialStage() ? 1 : 0;
}

// The spins before the change are reported first: they count as they were played. The first spin tells the
// server in any case, which may remember another state from an interrupted play. A refused change is sent
// again with the next spin.
void ScaleMissionProgressWithGemEverySpinSwitch::PostChangeToServer() {
    if (state_.isOnClient == state_.isOnServer && state_.doneFirstPost) return;
    state_.isOnServer = state_.isOnClient;
    state_.doneFirstPost = true;
    Work::slot()->RequestPlayUpdate(true, {});
    GameConnectionManager::EnbaleScaleMissionProgressWithGemEverySpin(
        Work::slotStageInfo()->slotResults()->playID(), state_.isOnClient,
        [machine = Work::slot()->slotHandler()](const GameResponseParam& answer) {
            const bool isRefused = !answer || answer.isError();
            if (machine && isRefused)
                machine->scaleMissionProgressWithGemEverySpinSwitch().state_.doneFirstPost = false;
        });
}

}  // namespace Kd521
