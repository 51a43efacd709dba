// The gate in the lobby, which leads to the quest.
#pragma once

#include "engine/ui/Label.h"
#include "ui/widget/buttons/UICommonButton.h"

namespace Kd521 {

class UIChangeQuestModeButton : public UICommonButton {
protected:
    void OnStart() override;
    void OnClickButton() override;

private:
    Ref<Label> stageLabel;

    TEMPLATE_FIELDS(UIChangeQuestModeButton, stageLabel)
};

}  // namespace Kd521
