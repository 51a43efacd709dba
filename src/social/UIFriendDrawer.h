// The drawer in which the friend list lies: its arrow, and the button of the lobby that does the same.
#pragma once

#include "ui/widget/lists/UISlideButton.h"

namespace Kd521 {

class UIFriendDrawerArrow : public UISlideButton {
public:
    void Slide() { OnClickButton(); }
};

class UIFriendDrawerButton : public UICommonButton {
protected:
    void OnClickButton() override;
};

}  // namespace Kd521
