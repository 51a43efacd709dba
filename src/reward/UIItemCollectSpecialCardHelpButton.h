// Opens the help about special cards from the machine.
#pragma once

#include "ui/widget/buttons/UICommonButton.h"

namespace Kd521 {

class UIItemCollectSpecialCardHelpButton : public UICommonButton {
protected:
    void OnClickButton() override;
};

}  // namespace Kd521
