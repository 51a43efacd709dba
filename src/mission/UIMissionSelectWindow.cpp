/*
 * Lists the missions of a stage and starts the one the player picks. CreateUI stores the stage's
 * record and sets title and rewards; UpdateInit then builds a row for each mission and fits the
 * frame to their number. A row's button leads to StartMission, which enters the mission in the
 * work data, closes the window and changes to the machine's scene. The position of a mission in
 * the stage's list serves as its ID all the way through.
 */
#include "mission/UIMissionSelectWindow.h"

#include "app/scene/SceneUtil.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/event/WorkStageEvent.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/mission/MissionUtil.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"
#include "ui/dialog/UIWaitForOrderWindow.h"
#include "ui/widget/motion/AnimatorExtension.h"
#include "ui/widget/pictures/UISpriteUtil.h"
#include "ui/window/ControlManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UIMissionSelectWindow)

void UIMissionSelectWindow::CreateUI(const std::string& stageID, const GetStageInfoResponseParam& stageInfo,
                                     bool closeToLobby, bool isActiveCloseButton) {
    const auto window = UICommonWindow::CreateUI<UIMissionSelectWindow>(WINDOW_NAME, {.nestingPanelNo = 1});
    if (!window) {
        // Without a window to close, the player goes to the lobby at once.
        if (closeToLobby) Work::slot()->ChangeToLobbyScene();
        return;
    }
    // These fields come before SetTitle and SetRewards, which read them.
    window->stageID_ = stageID;
    // A missing record leaves the window's own empty one in place, which the methods below can
    // still ask.
    if (stageInfo) window->stageInfoParam_ = stageInfo;
    window->closeToLobby_ = closeToLobby;
    if (window->closeButton()) window->closeButton()->object().SetActive(isActiveCloseButton);
    window->SetTitle();
    window->SetRewards();
}

void UIMissionSelectWindow::SetTitle() {
    std::int32_t number = MissionUtil::GetStageNum(stageID_);
    if (stageInfoParam_.isEmpty()) return labelTitle->SetText(fmt::format("#{}", number));
    // Every event begins with stage 1, though its ids go on where those of another end.
    if (const SlotStageParam stage = stageInfoParam_.stageParam())
        number -= Work::stageEvent()->GetStageEventParam(stage.lobbyMapID()).firstStageNum();
    // The title is the ID of a message, or a name of its own.
    const std::string title = MsgManager::GetText(stageInfoParam_.title());
    // A title that is no message ID is shown as it stands, without the number.
    labelTitle->SetText(title.empty() ? stageInfoParam_.title() : MsgManager::ReplaceNum(title, number));
}

void UIMissionSelectWindow::SetRewards() {
    rewards_->Show(stageInfoParam_);
    const auto card = MissionUtil::GetMissionCardReward(stageInfoParam_);
    // The root is switched off as well as on, so a stage without a card shows no empty place for
    // one.
    cardRewardRoot->SetActive(card.has_value());
    if (card) UISpriteUtil::ChangeCardImageAsync(cardReward, nullptr, *card);
}

// ---- The missions

void UIMissionSelectWindow::UpdateInit() {
    const SlotStageParam stage = stageInfoParam_.stageParam();
    std::int32_t missionID = 0;
    if (stage) {
        // IDs count from 0 in the order of the list, so the third mission has ID 2.
        for (const SlotStageMissionParam mission : stage.missions()) AddContent(mission, missionID++);
        MakeRoom(stage.missions().size());
    }
    // Comes after MakeRoom, which may have changed the height of the cells.
    uiGrid->Reposition();
    UICommonWindow::UpdateInit();
}

// The frame holds three missions. With fewer it is lower; for a fourth one it grows downwards, and all moves
// up by half of that.
void UIMissionSelectWindow::MakeRoom(std::size_t missions) {
    constexpr std::size_t USUAL = 3;
    constexpr float CLOSE_TOGETHER = 174;
    const Vec2 cell = uiGrid->cellSize();
    SceneObject &frame = frame_->object(), &rows = uiGrid->object(), &board = *frame.parent();
    if (missions > 0 && missions < USUAL) {
        // With cells 200 high, one mission makes the frame 400 lower, and what stands above comes
        // down by 200, half of that.
        const float less = cell.y * static_cast<float>(USUAL - missions);
        frame_->SetSize(frame_->size() - Vec2(0, less));
        for (const auto& one : upper_) one->SetPosition(one->position() - Vec3(0, less / 2, 0));
        // A single mission leaves nothing to choose, so the hint goes.
        if (hint_) hint_->SetActive(missions > 1);
    }
    if (missions <= USUAL) return;
    // With cells 200 high, four missions need 4 * 174 = 696 instead of 600. The frame grows by 96,
    // frame and rows go down by 48, and the board that carries the frame goes up by 48. The old
    // cell height counts here, so it is read before SetCellSize.
    const float more = CLOSE_TOGETHER * static_cast<float>(missions) - cell.y * static_cast<float>(USUAL);
    const Vec3 half(0, more / 2, 0);
    uiGrid->SetCellSize({cell.x, CLOSE_TOGETHER});
    frame_->SetSize(frame_->size() + Vec2(0, more));
    frame.SetPosition(frame.position() - half);
    rows.SetPosition(rows.position() - half);
    board.SetPosition(board.position() + half);
}

void UIMissionSelectWindow::AddContent(const SlotStageMissionParam& mission, std::int32_t missionID) {
    const ObjectRef copy = ShowCopy(*contentForm, &uiGrid->object());
    copy->SetName("mission" + mission.slotID());
    const auto row = copy->GetComponent<UIMissionSelectContent>();
    row->SetMissionContent(mission, missionID, stageID_);
    // The callback holds copies of the mission and its ID, since the loop that made the row has
    // long ended when it is tapped.
    row->btnPlay()->SetDeleTriggerEvent(
        Callback<>(this, [mission, row, missionID](UIMissionSelectWindow& window) {
            window.StartMission(mission, row, missionID);
        }));
    EnableWithSetTrigger(GetAnimator(&row->btnPlay()->object()), "shine");
}

void UIMissionSelectWindow::StartMission(const SlotStageMissionParam& mission,
                                         const Ref<UIMissionSelectContent>& row, std::int32_t missionID) {
    const auto& stage = Work::slotStageInfo();
    if (Work::slot()->HasSlotHandler()) stage->set_machine(nullptr);  // the mission may need another machine
    ControlManager::DisableTop();
    const SlotStageParam param = stageInfoParam_.stageParam();
    // Title, icon and progress of the mission are read from this work data later, so it is set
    // before the scene changes.
    stage->StartMissionPlayMode(param, mission, row, missionID);
    Work::lobby()->SetLastPlayedStageID(param.lobbyMapID(), stageID_);
    stage->SetCachedProgressToProperty(stageID_, mission.slotID());
    // From here on a close button must not send the player to the lobby while the machine's scene
    // is being loaded.
    closeToLobby_ = false;
    Close();
    UIWaitForOrderWindow::CreateUI(false, true);
    // Only a failed change closes the waiting window here.
    Work::lobby()->ChangeGameSceneDirect(mission.slotID(), [](bool isSuccess) {
        if (!isSuccess) UIWaitForOrderWindow::CloseUI();
    });
}

void UIMissionSelectWindow::OnClickCustomCloseButton() {
    if (closeToLobby_) Work::slot()->ChangeToLobbyScene();
    Close();
}

}  // namespace Kd521
