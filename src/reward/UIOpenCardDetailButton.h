// Opens the details of the card that its screen has named.
#pragma once

#include "ui/widget/buttons/UICommonButton.h"

namespace Kd521 {

class UIOpenCardDetailButton : public UICommonButton {
public:
    std::string cardID;
    Callback<> onClose;

protected:
    void OnClickButton() override;
    void OnRemove() override { onClose = {}; }
};

}  // namespace Kd521
