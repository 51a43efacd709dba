#include "mission/UIMissionSelectWindow.h"

#include "app/scene/SceneUtil.h"
#include "data/MsgManager.h"
#include "data/Work.h"
#include "data/lobby/WorkSceneLobby.h"
#include "data/mission/MissionUtil.h"
#include "data/slot/WorkSlot.h"
#include "data/slot/WorkSlotStageInfo.h"
#include "engine/FieldReader.h"
#include "ui/dialog/UIWaitForOrderWindow.h"
#include "ui/widget/pictures/UISpriteUtil.h"
#include "ui/window/ControlManager.h"

namespace Kd521 {

REGISTER_COMPONENT(UIMissionSelectWindow)

void UIMissionSelectWindow::CreateUI(const std::string& stageID, const GetStageInfoResponseParam& stageInfo,
                                     bool closeToLobby, bool isActiveCloseButton) {
    const auto window = UICommonWindow::CreateUI<UIMissionSelectWindow>(WINDOW_NAME, {.nestingPanelNo = 1});
    if (!window) {
        if (closeToLobby)
            Work::slot()->ChangeToLobbyScene();  // nobody stays behind a window that is not there
        return;
    }
    window->stageID_ = stageID;
    if (stageInfo) window->stageInfoParam_ = stageInfo;
    window->closeToLobby_ = closeToLobby;
    if (window->closeButton()) window->closeButton()->object().SetActive(isActiveCloseButton);
    window->SetTitle();
    window->SetRewards();
}

void UIMissionSelectWindow::SetTitle() {
    const std::int32_t number = MissionUtil::GetStageNum(stageID_);
    if (stageInfoParam_.isEmpty()) return labelTitle->SetText(fmt::format("#{}", number));
    // A message, or a name of its own.
    const std::string title = MsgManager::GetText(stageInfoParam_.title());
    labelTitle->SetText(title.empty() ? stageInfoParam_.title() : MsgManager::ReplaceNum(title, number));
}

void UIMissionSelectWindow::SetRewards() {
    const auto card = MissionUtil::GetMissionCardReward(stageInfoParam_);
    bonusRewardRoot->SetActive(MissionUtil::IsFreeMaxBetMission(stageInfoParam_));
    cardRewardRoot->SetActive(card.has_value());
    if (card) UISpriteUtil::ChangeCardImageAsync(cardReward, nullptr, *card);
}

// ---- The missions

void UIMissionSelectWindow::UpdateInit() {
    const SlotStageParam stage = stageInfoParam_.stageParam();
    std::int32_t missionID = 0;
    if (stage) {
        for (const SlotStageMissionParam mission : stage.missions()) AddContent(mission, missionID++);
    }
    uiGrid->Reposition();
    FitFrame(missionID);
    UICommonWindow::UpdateInit();
}

// The template has room for the usual number of missions. With fewer the window is lower.
void UIMissionSelectWindow::FitFrame(std::int32_t missions) {
    constexpr std::int32_t USUAL = 3;
    if (!frame_ || missions < 1 || missions >= USUAL) return;
    const float row = uiGrid->cellSize().y;
    const float free = row * static_cast<float>(USUAL - missions);
    frame_->SetSize(frame_->size() - Vec2(0, free));
    for (const auto& one : upper_) one->SetPosition(one->position() - Vec3(0, free / 2, 0));
    if (hint_) hint_->SetActive(missions > 1);
}

void UIMissionSelectWindow::AddContent(const SlotStageMissionParam& mission, std::int32_t missionID) {
    const ObjectRef copy = ShowCopy(*contentForm, &uiGrid->object());
    copy->SetName("mission" + mission.slotID());
    const auto row = copy->GetComponent<UIMissionSelectContent>();
    row->SetMissionContent(mission, missionID, stageID_);
    row->btnPlay()->SetDeleTriggerEvent(
        Callback<>(this, [mission, row, missionID](UIMissionSelectWindow& window) {
            window.StartMission(mission, row, missionID);
        }));
}

void UIMissionSelectWindow::StartMission(const SlotStageMissionParam& mission,
                                         const Ref<UIMissionSelectContent>& row, std::int32_t missionID) {
    const auto& stage = Work::slotStageInfo();
    if (Work::slot()->HasSlotHandler()) stage->set_machine(nullptr);  // another one may follow
    ControlManager::DisableTop();
    const SlotStageParam param = stageInfoParam_.stageParam();
    stage->StartMissionPlayMode(param, mission, row, missionID);
    Work::lobby()->SetLastPlayedStageID(param.lobbyMapID(), stageID_);
    stage->SetCachedProgressToProperty(stageID_, mission.slotID());
    closeToLobby_ = false;
    Close();
    UIWaitForOrderWindow::CreateUI(false, true);
    Work::lobby()->ChangeGameSceneDirect(mission.slotID(), [](bool isSuccess) {
        if (!isSuccess) UIWaitForOrderWindow::CloseUI();
    });
}

void UIMissionSelectWindow::OnClickCustomCloseButton() {
    if (closeToLobby_) Work::slot()->ChangeToLobbyScene();
    Close();
}

}  // namespace Kd521
