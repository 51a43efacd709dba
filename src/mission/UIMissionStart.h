// The banner that announces a mission, its success, or its failure.
#pragma once

#include "data/Work.h"
#include "data/mission/SlotMissionType.h"
#include "data/slot/WorkSlot.h"
#include "engine/Callback.h"

namespace Kd521 {

// There is no such banner yet: what follows it begins at once. Like the banner, that happens once for a play,
// however often its failure is announced.
class UIMissionStart {
public:
    MEMBER_ENUM(MISSION_STATE, START, COMPLETE, FAIL, NONE)

    static void AddMe(MISSION_STATE state, const engine::Callback<>& finalAction) {
        if (state != MISSION_STATE::FAIL) return finalAction();
        if (Work::slot()->GetMachineState() == SlotMachineState::ID::NULL_) return;
        Work::slot()->ChangeToLobbySceneAfterPlayEnd(SlotMissionEndState::ID::TIME_OUT);
    }
};

}  // namespace Kd521
