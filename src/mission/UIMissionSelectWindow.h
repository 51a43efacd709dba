// The missions of a stage, to choose from.
#pragma once

#include "data/Work.h"
#include "data/mission/StageInfoParam.h"
#include "data/slot/WorkSlot.h"

namespace Kd521 {

// There is no such window yet: the player goes to the lobby at once, as after closing it.
class UIMissionSelectWindow {
public:
    static void CreateUI(const std::string& stageID, const GetStageInfoResponseParam& stageInfo, bool closeToLobby,
                         bool isActiveCloseButton) {
        if (closeToLobby) Work::slot()->ChangeToLobbyScene();
    }
};

}  // namespace Kd521
