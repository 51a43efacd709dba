// Switches on that every spin costs a gem and counts more for the mission.
#pragma once

#include "core/SceneObjectBase.h"
#include "engine/Fields.h"
#include "engine/ui/Label.h"
#include "mission/ScaleMissionProgressWithGemEverySpinSwitch.h"
#include "ui/widget/buttons/UISlideToggleButton.h"
#include "ui/widget/pictures/UIWidgetMaterialBridge.h"

namespace Kd521 {

class UIScaleMissionProgressWithGemEverySpinToggleButton : public SceneObjectBase {
public:
    // The model has to outlive the button, or another Init() has to follow.
    void Init(ScaleMissionProgressWithGemEverySpinSwitch& model);
    virtual void DisableClick() { SetDisableClick(true); }
    void UnDisableClick();

protected:
    void OnStart() override;
    void FrameUpdate() override;
    virtual bool CanClick() const;

    void SetDisableClick(bool isDisabled);
    ScaleMissionProgressWithGemEverySpinSwitch& model() { return *model_; }
    const ScaleMissionProgressWithGemEverySpinSwitch& model() const { return *model_; }
    const Ref<UISlideToggleButton>& toggleBtn() const { return toggleBtn_; }

private:
    void ShowPrice();

    ScaleMissionProgressWithGemEverySpinSwitch own_;  // until Init() binds another one
    ScaleMissionProgressWithGemEverySpinSwitch* model_ = &own_;
    bool disableClick_ = false;

    Ref<UISlideToggleButton> toggleBtn_;
    Ref<SceneObject> gemPerSpinLabelLoc_;
    Ref<Label> gemPerSpinLabel_;
    Ref<SceneObject> deleteLineOnGemPerSpinLabel_;  // in free spins
    Ref<SceneObject> lightEffForOn_;

    TEMPLATE_FIELDS(UIScaleMissionProgressWithGemEverySpinToggleButton, toggleBtn_, gemPerSpinLabelLoc_,
                    gemPerSpinLabel_, deleteLineOnGemPerSpinLabel_, lightEffForOn_)
};

// The same button in a window that explains it: it can be tried once.
class UIScaleMissionProgressWithGemEverySpinToggleGuideButton
    : public UIScaleMissionProgressWithGemEverySpinToggleButton {
protected:
    void OnStart() override;
    void FrameUpdate() override;

private:
    void OnClick();

    bool firstClicked_ = false;
    Ref<Label> progressScaleLabel_;
    RefList<SceneObject> withoutSwitch_;  // what the window explains where the switch cannot be used

    TEMPLATE_FIELDS(UIScaleMissionProgressWithGemEverySpinToggleGuideButton, progressScaleLabel_,
                    withoutSwitch_)
};

// An icon whose material can follow the switch as it slides. Missions for item symbols have one of their own.
class UIScaleMissionProgressWithGemEverySpinToggleButtonFireIcon : public SceneObjectBase {
protected:
    void FrameUpdate() override;

private:
    Ref<UISlideToggleButton> toggleBtn_;
    Ref<UIWidgetMaterialPropertyEditorFloat1> materialPropEditor_;

    TEMPLATE_FIELDS(UIScaleMissionProgressWithGemEverySpinToggleButtonFireIcon, toggleBtn_,
                    materialPropEditor_)
};

// An icon of what the mission collects, lit while the switch is on.
class UIScaleMissionProgressWithGemEverySpinToggleButtonItemSymbolIcon : public SceneObjectBase {
protected:
    void FrameUpdate() override;

private:
    Ref<UISlideToggleButton> toggleBtn_;
    Ref<SceneObject> effForOn_;

    TEMPLATE_FIELDS(UIScaleMissionProgressWithGemEverySpinToggleButtonItemSymbolIcon, toggleBtn_, effForOn_)
};

}  // namespace Kd521
