/*
 * Takes a tap on a stage either to the list of its missions or back into a machine whose free
 * spins were left unfinished. OpenStage uses the cached record of the stage if it has one and
 * otherwise asks the server. The server's answer goes through OpenWindow, which looks for such
 * free spins. A resumed mission is entered in the stage's work data first, and the scene changes
 * last.
 */
#include "mission/UIMissionButton.h"

#include "data/Work.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/mission/MissionIconDataManager.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"
#include "mission/UIMissionSelectWindow.h"
#include "slot/WorkSlotServerConnector.h"
#include "ui/dialog/UISimpleMessageWindow.h"
#include "ui/dialog/UIWaitForOrderWindow.h"

namespace Kd521 {

REGISTER_COMPONENT(UIMissionButton)

void UIMissionButton::OnStart() {
    UILobbyMapButtonBase::OnStart();
    uiButton()->SetDeleTriggerEvent(
        Callback<>(this, [](UIMissionButton& self) { OpenStage(self.stageID_); }));
}

void UIMissionButton::OpenStage(const std::string& stageID) {
    if (WorkSlotServerConnector::RefuseAfterEvent()) return;
    const auto& stage = Work::slotStageInfo();
    const GetStageInfoResponseParam known = stage->GetStageInfoParamFromCache(stageID);
    if (!known.isEmpty()) return UIMissionSelectWindow::CreateUI(stageID, known, false, true);
    // The ID is captured by value, because the answer can come after the caller's string is gone.
    stage->GetStageInfoParamFromServer(
        stageID, [stageID](const GetStageInfoResponseParam& stageInfo) { OpenWindow(stageID, stageInfo); });
}

void UIMissionButton::OpenWindow(const std::string& stageID, const GetStageInfoResponseParam& stageInfo) {
    if (stageInfo && !stageInfo.isEmpty()) {
        // The first play with free spins decides, and later ones are not looked at. The list stays
        // closed then, and the machine is entered once the message has been closed.
        for (const LastPlaySlotMachineParam play : stageInfo.plays()) {
            if (!play.isFreeSpin()) continue;
            return UISimpleMessageWindow::CreateUIFromMsgID(
                {.text = "MSG_ID_GAME_MISSION_RESUME",
                 .onClose = [stageID, stageInfo, slotID = play.slotID()] {
                     ChangeToSlotSceneForResume(stageID, stageInfo, slotID);
                 }});
        }
    }
    UIMissionSelectWindow::CreateUI(stageID, stageInfo, false, true);
}

void UIMissionButton::ChangeToSlotSceneForResume(const std::string& stageID,
                                                 const GetStageInfoResponseParam& stageInfo,
                                                 const std::string& slotID) {
    const SlotStageMissionParam mission = stageInfo.GetMissionParam(slotID);
    const SlotStageParam stage = stageInfo.stageParam();
    Work::slotStageInfo()->StartMissionPlayMode(stage, mission.missionText(),
                                                MissionIconDataManager::GetMissionIconParam(mission).sprite(),
                                                stageInfo.GetMissionIndex(slotID));
    Work::lobby()->SetLastPlayedStageID(stage.lobbyMapID(), stageID);
    Work::slotStageInfo()->SetCachedProgressToProperty(stageID, slotID);
    UIWaitForOrderWindow::CreateUI(false, true);
    // On success the waiting window is left to the scene change; a failure has to close it here,
    // or it would stay over the lobby.
    Work::lobby()->ChangeGameSceneDirect(slotID, [](bool isSuccess) {
        if (!isSuccess) UIWaitForOrderWindow::CloseUI();
    });
}

}  // namespace Kd521
