// Opens the missions of the day, and shows how many of them are complete.
#pragma once

#include "engine/ui/Label.h"
#include "ui/widget/buttons/UICommonButton.h"

namespace Kd521 {

class UIDailyMissionButton : public UICommonButton {
protected:
    void OnStart() override;
    void OnClickButton() override;

private:
    void ShowCount(std::int32_t count);

    ObjectRef completeView;
    ObjectRef progressView;
    ObjectRef lockView;  // during the tutorial
    Ref<Label> currentLabel;
    Ref<Label> maxLabel;

    TEMPLATE_FIELDS(UIDailyMissionButton, completeView, progressView, lockView, currentLabel, maxLabel)
};

}  // namespace Kd521
