// The running mission above the reels: what it asks for, how far it is, and what limits it. Free play has a
// line of its own there.
#pragma once

#include "mission/UIMissionProgressBar.h"
#include "ui/widget/buttons/UICommonButton.h"
#include "ui/window/UISlotButtonBase.h"

namespace Kd521 {

class UIMission : public UISlotButtonBase {
public:
    void UpdateProgress();
    void UpdateLimitLabel();
    bool IsEndProgress() const;
    void Shorten(float by);  // by so much in all, from the right, to make room there

protected:
    void OnStart() override;

private:
    void ShowMission();
    void ShowStage();

    ObjectRef missionAll_, gaugeAll_, freePlay_;
    Ref<Label> labelTitle_, labelStageNum_;
    Ref<Label> labelChallenge_;  // in place of title and number, in stages that can be played again
    Ref<Label> labelExplain_;
    Ref<Label> labelLimit_;
    std::int32_t spinsLeft_ = 0;
    Ref<Sprite> iconMission_;
    Ref<UIMissionProgressBar> progressBar_;
    Ref<UIMissionProgressBarBonusEffect> bonusProgressEffect_;
    RefList<Widget> long_;  // the parts that reach from the left end to the right one
    RefList<Widget> high_;  // those that are as high as the sentence needs
    float shortened_ = 0;

    TEMPLATE_FIELDS(UIMission, missionAll_, gaugeAll_, freePlay_, labelTitle_, labelStageNum_,
                    labelChallenge_, labelExplain_, labelLimit_, iconMission_, progressBar_,
                    bonusProgressEffect_, long_, high_)
};

// Explains the running mission, where there is something to explain.
class UIMissionHelpButton : public UICommonButton {
protected:
    void OnStart() override;
    void OnClickButton() override;
};

// Shows its object only in missions that collect items with the reels.
class DieIfNotSymbolCollectMission : public SceneObjectBase {
protected:
    void OnStart() override { FrameUpdate(); }
    void FrameUpdate() override;
};

}  // namespace Kd521
