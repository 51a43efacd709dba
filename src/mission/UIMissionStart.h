// The banner that announces a mission, its success, or its failure.
#pragma once

#include "data/Work.h"
#include "engine/Callback.h"
#include "mission/SlotMissionType.h"
#include "slot/rules/WorkSlot.h"

namespace Kd521 {

// There is no such banner yet: what follows it begins at once.
class UIMissionStart {
public:
    MEMBER_ENUM(MISSION_STATE, START, COMPLETE, FAIL, NONE)

    static void AddMe(MISSION_STATE state, const engine::Callback<>& finalAction) {
        if (state == MISSION_STATE::FAIL)
            Work::slot()->ChangeToLobbySceneAfterPlayEnd(SlotMissionEndState::ID::TIME_OUT);
        else
            finalAction();
    }
};

}  // namespace Kd521
