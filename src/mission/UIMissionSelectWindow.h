// The missions of a stage, to choose from.
#pragma once

#include "data/mission/StageInfoParam.h"
#include "engine/ui/Grid.h"
#include "mission/UIMissionSelectContent.h"
#include "mission/UIStageRewards.h"
#include "ui/window/UICommonWindow.h"

namespace Kd521 {

class UIMissionSelectWindow : public UICommonWindow {
public:
    static constexpr const char* WINDOW_NAME = "MissionSelect";

    // At a machine, closing the window can lead to the lobby. Without the stage's record the window names the
    // stage and nothing more.
    static void CreateUI(const std::string& stageID, const GetStageInfoResponseParam& stageInfo,
                         bool closeToLobby, bool isActiveCloseButton);

protected:
    void UpdateInit() override;
    void OnClickCustomCloseButton() override;

private:
    void SetTitle();
    void SetRewards();
    void AddContent(const SlotStageMissionParam& mission, std::int32_t missionID);
    void MakeRoom(std::size_t missions);
    void StartMission(const SlotStageMissionParam& mission, const Ref<UIMissionSelectContent>& row,
                      std::int32_t missionID);

    std::string stageID_;
    GetStageInfoResponseParam stageInfoParam_;
    bool closeToLobby_ = false;

    Ref<Grid> uiGrid;
    Ref<Sprite> frame_;
    ObjectRef contentForm;
    Ref<Label> labelTitle;
    Ref<UIStageRewards> rewards_;  // chips and gems
    ObjectRef cardRewardRoot;
    Ref<Sprite> cardReward;
    ObjectRef hint_;              // asks to choose
    RefList<SceneObject> upper_;  // what stands above the missions

    TEMPLATE_FIELDS(UIMissionSelectWindow, uiGrid, frame_, contentForm, labelTitle, rewards_, cardRewardRoot,
                    cardReward, hint_, upper_)
};

}  // namespace Kd521
