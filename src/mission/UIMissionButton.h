// Opens the missions of a stage. A machine of it that was left in the middle of free spins goes on instead.
#pragma once

#include "data/mission/StageInfoParam.h"
#include "lobby/UILobbyMapButtonBase.h"

namespace Kd521 {

class UIMissionButton : public UILobbyMapButtonBase {
public:
    void SetStageID(std::string stageID) { stageID_ = std::move(stageID); }
    const std::string& stageID() const { return stageID_; }

    // Does what a tap on the button does, for callers without one. The server is asked once for each stage.
    static void OpenStage(const std::string& stageID);

protected:
    void OnStart() override;

private:
    static void OpenWindow(const std::string& stageID, const GetStageInfoResponseParam& stageInfo);
    static void ChangeToSlotSceneForResume(const std::string& stageID,
                                           const GetStageInfoResponseParam& stageInfo,
                                           const std::string& slotID);

    std::string stageID_;
};

}  // namespace Kd521
